using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// A window in which the player puts the guild's members into a formation. The formation is on the left, and a list of all members on the right. The
/// player touches a member and then a position, or drags the member there.
/// </summary>
public abstract class FormationWindow : Component
{
    const float ListLeft = FormationBoard.Width + 14f, ListGap = 8f;

    LatestRequest armyRequest = null!;    // assigned by Build
    FormationBoard board = null!;
    ListPanel list = null!;
    KitButton autoButton = null!, saveButton = null!;
    List<GuildBattleMember> members = [];

    readonly List<GuildBattleMemberRow> memberRows = [];

    /// <summary>The member whom the player has selected, and who is put on the next touched position; null if nobody is selected.</summary>
    GuildBattleMember? selectedMember;

    protected static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    /// <summary>The formation that was saved last: the user number for each position, or 0 for an empty one.</summary>
    protected abstract int[] SavedUserNos { get; }

    protected string SaveCaption { set => saveButton.Caption!.Text = value; }

    /// <summary>
    /// Whether the save button has a red dot. Only windows in which this button also starts a battle override this, to remind the player to fight.
    /// </summary>
    protected virtual bool ShouldMarkSave => false;

    /// <param name="koreanSaveCaption">The Korean caption of the button that saves the formation.</param>
    /// <param name="onSaveClicked">Called when the player has touched this button.</param>
    protected static SceneObject Build<T>(string title, string koreanSaveCaption, Action<T> onSaveClicked) where T : FormationWindow, new() =>
        Kit.Window<T>(title, (window, body) =>
        {
            window.armyRequest = new LatestRequest(window);
            window.BuildBoardAndList(body.Object, body.ReserveBox(FormationBoard.Height));
            window.autoButton = body.Button("진형 자동 설정", window.OnClick_Auto);
            window.saveButton = body.MainButton(koreanSaveCaption, () => onSaveClicked(window));
            window.saveButton.MarkWhile(() => !window.saveButton.IsLocked && window.ShouldMarkSave);
        }, WindowSize.Tall);

    void BuildBoardAndList(SceneObject parent, Rect box)
    {
        board = FormationBoard.Build(parent, box.X, box.Y, OnClick_Position);
        Rect listBox = box with { X = box.X + ListLeft, Width = box.Width - ListLeft };
        list = Kit.List(parent, listBox, new Vector2(listBox.Width, GuildBattleMemberRow.Height + ListGap), hasBackground: false);
        parent.AddComponent<HeroDrag>().Bind(FindMember, DropMember);
    }

    /// <summary>Shows the saved formation as soon as the members' heroes are loaded.</summary>
    protected void Load()
    {
        board.Formation.Clear();
        memberRows.Clear();
        selectedMember = null;
        UpdateBoardAndRows();

        list.Clear();
        list.IsLoading = true;
        autoButton.IsLocked = true;
        saveButton.IsLocked = true;
        Guild.army.LoadTeamsIfMissing(armyRequest, onLoaded: ShowMembersAndFormation, onFailed: () => list.ShowFailure(Load));
    }

    /// <summary>Saves the formation and closes the window. If too few members are in the formation, says so instead.</summary>
    /// <param name="save">Called with the user number for each position, or 0 for an empty one.</param>
    protected void Save(Action<int[]> save)
    {
        if (!board.Formation.CanFight)
        {
            Toast.Show("{0}명 이상을 배치해야 합니다.", GuildFormation.MinMembers);
            return;
        }
        save(board.Formation.ToUserNos());
        this.CloseContainingWindow(eWindowResult.Confirm);
    }

    void ShowMembersAndFormation()
    {
        list.IsLoading = false;
        autoButton.IsLocked = false;
        saveButton.IsLocked = false;

        members = Guild.army.GetBattleMembers();
        foreach (GuildBattleMember member in members)
            memberRows.Add(GuildBattleMemberRow.Build(list.Content, list.RowWidth, member, OnClick_Member));
        list.Reposition();
        board.Formation.Load(SavedUserNos, members);
        selectedMember = null;
        UpdateBoardAndRows();
    }

    /// <summary>Shows which members are in the formation and which one is selected. Called whenever one of both has changed.</summary>
    void UpdateBoardAndRows()
    {
        board.IsChoosingPosition = selectedMember is not null;
        board.ShowFormation();
        foreach (GuildBattleMemberRow row in memberRows)
        {
            row.IsSelected = row.Member == selectedMember;
            row.IsInFormation = board.Formation.Contains(row.Member);
        }
    }

    void OnClick_Member(GuildBattleMember member)
    {
        SoundManager.PlayButtonClick();
        selectedMember = member;
        UpdateBoardAndRows();
    }

    /// <summary>Puts the selected member on the touched position. If no member is selected, empties the position.</summary>
    void OnClick_Position(int position)
    {
        SoundManager.PlayButtonClick();
        board.Formation.Place(selectedMember, position);
        selectedMember = null;
        UpdateBoardAndRows();
    }

    void OnClick_Auto()
    {
        SoundManager.PlayButtonClick();
        board.Formation.ArrangeByJob(members);
        selectedMember = null;
        UpdateBoardAndRows();
    }

    /// <summary>The member in the formation or in the list at a point of the canvas, or null if there is none.</summary>
    GuildBattleMember? FindMember(Vector2 point)
    {
        int position = board.FindPosition(point);
        if (position >= 0)
            return board.Formation[position];

        bool isInList = list.Scroll.Object.GetCanvasBounds().Contains(point);
        return isInList ? memberRows.Find(row => row.Object.GetCanvasBounds().Contains(point))?.Member : null;
    }

    void DropMember(GuildBattleMember member, Vector2 point)
    {
        int position = board.FindPosition(point);
        if (position < 0)
            return;
        SoundManager.PlayButtonClick();
        board.Formation.Move(member, position);
        selectedMember = null;
        UpdateBoardAndRows();
    }
}

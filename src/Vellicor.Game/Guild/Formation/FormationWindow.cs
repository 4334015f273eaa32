using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Lines the guild's members up: the formation on the left, everybody on the right. A member is chosen and then put on a place, or pulled there.
/// </summary>
public abstract class FormationWindow : Component
{
    const float ListLeft = FormationBoard.Width + 14f;

    readonly List<GuildBattleHeroItem> heroList = [];
    LatestRequest inquiry = null!;    // bound by Build
    FormationBoard board = null!;
    ListPanel list = null!;
    KitButton autoButton = null!, saveButton = null!;
    List<GuildBattleHeroInfo> allyHeroList = [];
    GuildBattleHeroInfo? selectedHero;

    protected static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    /// <summary>The formation as it was saved last.</summary>
    protected abstract int[] SavedUserNos { get; }

    protected string SaveCaption { set => saveButton.Caption!.Text = value; }

    /// <summary>A mark has led here, on the way to a battle.</summary>
    protected virtual bool ShouldMarkSave => false;

    protected static SceneObject Build<T>(string title, string save, Action<T> saved) where T : FormationWindow, new() => Kit.Window<T>(title, (window, body) =>
    {
        window.inquiry = new LatestRequest(window);
        Rect box = body.TakeHeight(FormationBoard.Height);
        window.board = FormationBoard.Build(body.Object, box.X, box.Y, window.OnClick_Position);
        var right = new Rect(box.X + ListLeft, box.Y, box.Width - ListLeft, box.Height);
        window.list = Kit.List(body.Object, right, new Vector2(right.Width, GuildBattleHeroItem.Height + 8f), hasWell: false);
        body.Object.AddComponent<HeroDrag>().Bind(window.FindMember, window.Drop);
        body.Button("진형 자동 설정", window.OnClick_Auto, button => window.autoButton = button);
        body.MainButton(save, () => saved(window), button => (window.saveButton = button).MarkWhile(() => !button.IsLocked && window.ShouldMarkSave));
    }, WindowSize.Tall);

    /// <summary>Shows the saved formation, as soon as the members' heroes are known.</summary>
    protected void Load()
    {
        board.Formation.Load([], []);
        heroList.Clear();
        Choose(null);
        list.Clear();
        list.IsLoading = true;
        autoButton.IsLocked = saveButton.IsLocked = true;
        Guild.army.RunWhenLoaded(inquiry, AddItem, failed: () => list.ShowFailure(Load));
    }

    /// <summary>Keeps the formation and goes on, if there are enough to fight.</summary>
    protected void Save(Action<int[]> save)
    {
        if (!board.Formation.CanFight)
        {
            Toast.Show("{0}명 이상을 배치해야합니다.", GuildFormation.MinMembers);
            return;
        }
        save(board.Formation.ToUserNos());
        this.CloseContainingWindow(eMessageBoxResult.Confirm);
    }

    void AddItem()
    {
        list.IsLoading = autoButton.IsLocked = saveButton.IsLocked = false;
        allyHeroList = Guild.army.GetAllyHeroList();
        foreach (GuildBattleHeroInfo member in allyHeroList)
            heroList.Add(GuildBattleHeroItem.Build(list.Content, list.RowWidth, member, OnClick_Item));
        list.Reposition();
        board.Formation.Load(SavedUserNos, allyHeroList);
        Choose(null);
    }

    /// <summary>The places wait for whom the player has chosen.</summary>
    void Choose(GuildBattleHeroInfo? member)
    {
        selectedHero = member;
        board.IsChoosingPosition = member is not null;
        board.UpdateInfo();
        foreach (GuildBattleHeroItem row in heroList)
            (row.IsSelected, row.IsInFormation) = (row.Member == member, board.Formation.IsHeroInPosition(row.Member));
    }

    void OnClick_Item(GuildBattleHeroInfo member)
    {
        SoundManager.PlayButtonClick();
        Choose(member);
    }

    /// <summary>Puts the chosen member there, or sends away whoever stands there.</summary>
    void OnClick_Position(int place)
    {
        SoundManager.PlayButtonClick();
        board.Formation.Place(selectedHero, place);
        Choose(null);
    }

    void OnClick_Auto()
    {
        SoundManager.PlayButtonClick();
        board.Formation.ArrangeByJob(allyHeroList);
        Choose(null);
    }

    GuildBattleHeroInfo? FindMember(Vector2 point)
    {
        if (board.FindPosition(point) is >= 0 and var place)
            return board.Formation[place];
        return list.Scroll.Object.GetCanvasBounds().Contains(point) ? heroList.Find(row => row.Object.GetCanvasBounds().Contains(point))?.Member : null;
    }

    void Drop(GuildBattleHeroInfo member, Vector2 point)
    {
        if (board.FindPosition(point) is not (>= 0 and var place))
            return;
        SoundManager.PlayButtonClick();
        board.Formation.Move(member, place);
        Choose(null);
    }
}

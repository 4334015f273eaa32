namespace Vellicor.Game;

public sealed partial class TeamManagementUI
{
    /// <summary>The upper edge of the formation and of the list of heroes, which stand side by side.</summary>
    const float ContentTop = 648f;

    /// <summary>
    /// The buttons that choose one of the formations for all battles but those on islands. These formations have the indices below
    /// <see cref="Formation.Island"/>, so this index is also their number.
    /// </summary>
    readonly KitButton[] formationButtons = new KitButton[Formation.Island];

    TabControl teamTypeTabs = null!;    // assigned by Build
    KitButton saveButton = null!;
    PositionBoard board = null!;
    TeamManagementHeroList heroList = null!;
    Label battlePowerLabel = null!;

    /// <summary>The line above the save button. It says what happens if the player saves the formation as it is.</summary>
    Label consequenceLabel = null!;

    /// <summary>Contains the buttons that choose a formation. It is hidden while the player edits the islands' team.</summary>
    SceneObject formationButtonRow = null!;

    /// <summary>Builds the team editor, which is one of the screens of the hero tab.</summary>
    public static SceneObject Build()
    {
        const float left = 14f, top = 580f, listLeft = 280f, formationButtonsLeft = 502f;
        var titleBox = new Rect(left, top, 252f, 56f);
        var tabBox = new Rect(listLeft, top, 210f, TabControl.Height);
        var closeBox = new Rect(654f, top, 52f, 52f);
        var listBox = new Rect(listLeft, ContentTop, 420f, 516f);

        var root = new SceneObject(nameof(TeamManagementUI));
        TeamManagementUI screen = root.AddComponent<TeamManagementUI>();
        Kit.TranslatedLabel(root, titleBox, "팀 편성", Theme.RegionTitle);
        screen.teamTypeTabs = Kit.Tabs(root, tabBox, "일반", "자원섬");
        screen.teamTypeTabs.Init(screen, tabControlIndex: 0);
        screen.BuildFormationButtons(formationButtonsLeft, top);
        Kit.SquareButton(root, closeBox, "close", screen.OnClick_Close, "button close");

        screen.BuildBoard(left);
        screen.heroList = TeamManagementHeroList.Build(root, listBox, screen.formation, screen.OnHeroChosen);
        return root;
    }

    void BuildFormationButtons(float left, float top)
    {
        const float width = 44f, pitch = 48f, height = 52f;

        formationButtonRow = new SceneObject("formations", Object);
        for (int i = 0; i < formationButtons.Length; i++)
        {
            int formationIndex = i;
            var box = new Rect(left + i * pitch, top, width, height);
            KitButton formationButton = Kit.Button(formationButtonRow, box, "", () => OnClick_Formation(formationIndex));
            formationButton.Caption!.Text = $"{i + 1}";
            formationButtons[i] = formationButton;
        }
    }

    void OnClick_Formation(int formationIndex)
    {
        SoundManager.PlayButtonClick();
        ShowFormation(formationIndex);
    }

    /// <summary>Builds the left half of the screen: the formation's positions, its battle power, and the buttons that fill and save it.</summary>
    void BuildBoard(float left)
    {
        const float width = PositionBoard.Size, textMargin = 12f;
        var powerBox = new Rect(left, 908f, width, 64f);
        var powerHeadingBox = new Rect(left + textMargin, 910f, width - 2f * textMargin, 28f);
        var powerValueBox = new Rect(left + textMargin, 936f, width - 2f * textMargin, 30f);
        var autoButtonBox = new Rect(left, 980f, width, 64f);
        var consequenceBox = new Rect(left, 1046f, width, 40f);
        var saveButtonBox = new Rect(left, 1088f, width, 72f);

        board = PositionBoard.Build(Object, left, ContentTop, formation, OnClick_Position);
        Kit.NineSlice(Object, powerBox, "well");
        Kit.TranslatedLabel(Object, powerHeadingBox, "팀 전투력", Theme.Hint, TextAlign.Centre);
        battlePowerLabel = Kit.Label(Object, powerValueBox, "", Theme.Amount, TextAlign.Centre);

        KitButton autoButton = Kit.Button(Object, autoButtonBox, "자동 배치", OnClick_AutoPosition);
        autoButton.MarkWhile(() => IsPlacingHeroesDue);
        consequenceLabel = Kit.Label(Object, consequenceBox, "", Theme.Hint with { Size = 16f }, TextAlign.Centre, TextFit.Wrap);
        saveButton = Kit.MainButton(Object, saveButtonBox, "저장", OnClick_Apply);
        saveButton.MarkWhile(() => IsSavingDue);
    }

    /// <summary>
    /// Whether the button that places heroes automatically gets a red dot, because the party has an empty position and the edited formation has one, too.
    /// </summary>
    bool IsPlacingHeroesDue => CanPartyGrow && formation.ForgottenHeroCount > 0;

    /// <summary>Whether the save button gets a red dot. It does if the party has an empty position, and saving the edited formation would fill it.</summary>
    bool IsSavingDue => CanPartyGrow && formation.ForgottenHeroCount == 0;

    void OnClick_Close()
    {
        SoundManager.PlayButtonClick();
        Hide();
    }
}

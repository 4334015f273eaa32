namespace Vellicor.Game;

public sealed partial class TeamManagementUI
{
    /// <summary>The upper edge of the formation and of the list of heroes, which stand side by side.</summary>
    const float ContentTop = 648f;

    /// <summary>The buttons that choose one of the three formations for all battles but those on islands.</summary>
    readonly KitButton[] positionFrames = new KitButton[Formation.Island];

    // Build sets these.
    TabControl teamTypes = null!;
    SceneObject slotButtons = null!;
    KitButton applyButton = null!;
    Position board = null!;
    TeamManagementHeroList heroList = null!;
    Label battlePower = null!;

    /// <summary>Builds the screen for the hero tab, in canvas units.</summary>
    public static SceneObject Build()
    {
        const float left = 14f, top = 580f, listLeft = 280f;

        var root = new SceneObject(nameof(TeamManagementUI));
        TeamManagementUI screen = root.AddComponent<TeamManagementUI>();
        Kit.TranslatedLabel(root, new Rect(left, top, 252f, 56f), "팀 편성", Theme.RegionTitle);
        screen.teamTypes = Kit.Tabs(root, new Rect(listLeft, top, 210f, TabControl.Height), "일반", "자원섬");
        screen.teamTypes.Init(screen, tabControlIndex: 0);
        screen.BuildFormationButtons(listLeft + 222f, top);
        Kit.SquareButton(root, new Rect(654f, top, 52f, 52f), "close", screen.OnClick_Close, "button close");

        screen.BuildBoard(left);
        screen.heroList = TeamManagementHeroList.Build(root, new Rect(listLeft, ContentTop, 420f, 516f), screen.formation, screen.OnHeroChosen);
        return root;
    }

    void BuildFormationButtons(float left, float top)
    {
        const float pitch = 48f;

        slotButtons = new SceneObject("formations", Object);
        for (int i = 0; i < positionFrames.Length; i++)
        {
            int formationIndex = i;
            KitButton button = Kit.Button(slotButtons, new Rect(left + i * pitch, top, 44f, 52f), "", () =>
            {
                SoundManager.PlayButtonClick();
                SetPosition(formationIndex);
            });
            button.Caption!.Text = $"{i + 1}";
            positionFrames[i] = button;
        }
    }

    /// <summary>Builds the left half of the screen: the formation's positions, its battle power, and the buttons that fill and save it.</summary>
    void BuildBoard(float left)
    {
        const float width = Position.Size, powerTop = 908f, autoButtonTop = 984f, saveButtonTop = 1072f;

        board = Position.Build(Object, left, ContentTop, formation, OnClick_Position);
        Kit.NineSlice(Object, new Rect(left, powerTop, width, 64f), "well");
        Kit.TranslatedLabel(Object, new Rect(left + 12f, powerTop + 2f, width - 24f, 28f), "팀 전투력", Theme.Hint, TextAlign.Centre);
        battlePower = Kit.Label(Object, new Rect(left + 12f, powerTop + 28f, width - 24f, 30f), "", Theme.Amount, TextAlign.Centre);

        KitButton autoButton = Kit.Button(Object, new Rect(left, autoButtonTop, width, 76f), "자동 배치", OnClick_AutoPosition);
        autoButton.MarkWhile(() => CanPartyGrow && formation.HasRoomForUnplacedHero);
        applyButton = Kit.MainButton(Object, new Rect(left, saveButtonTop, width, 84f), "저장", OnClick_Apply);
        applyButton.MarkWhile(() => CanPartyGrow && !formation.HasRoomForUnplacedHero);
    }

    void OnClick_Close()
    {
        SoundManager.PlayButtonClick();
        Hide();
    }
}

namespace Vellicor.Game;

public sealed partial class TeamManagementUI
{
    readonly KitButton[] positionFrames = new KitButton[Formation.Island];
    TabControl teamTypes = null!;    // bound by Build
    SceneObject slotButtons = null!;
    KitButton applyButton = null!;
    Position board = null!;
    TeamManagementHeroList heroList = null!;
    Label battlePower = null!;

    /// <summary>On the content frame, in units of the canvas.</summary>
    public static SceneObject Build()
    {
        const float left = 14f, top = 580f, listLeft = 280f, width = Position.Size;
        var root = new SceneObject(nameof(TeamManagementUI));
        TeamManagementUI window = root.AddComponent<TeamManagementUI>();
        Kit.TranslatedLabel(root, new Rect(left, top, 252f, 56f), "팀 편성", Theme.RegionTitle);
        window.teamTypes = Kit.Tabs(root, new Rect(listLeft, top, 210f, TabControl.Height), "일반", "자원섬");
        window.teamTypes.Init(window, 0);
        window.slotButtons = new SceneObject("formations", root);
        for (int i = 0; i < window.positionFrames.Length; i++)
        {
            int index = i;
            KitButton button = window.positionFrames[i] = Kit.Button(window.slotButtons, new Rect(listLeft + 222f + i * 48f, top, 44f, 52f), "", () =>
            {
                SoundManager.PlayButtonClick();
                window.SetPosition(index);
            });
            button.Caption!.Text = $"{i + 1}";
        }
        Kit.SquareButton(root, new Rect(654f, top, 52f, 52f), "close", window.OnClick_Close, "button close");

        window.board = Position.Build(root, left, 648f, window.formation, window.OnClick_Position);
        Kit.NineSlice(root, new Rect(left, 908f, width, 64f), "well");
        Kit.TranslatedLabel(root, new Rect(left + 12f, 910f, width - 24f, 28f), "팀 전투력", Theme.Hint, TextAlign.Centre);
        window.battlePower = Kit.Label(root, new Rect(left + 12f, 936f, width - 24f, 30f), "", Theme.Amount, TextAlign.Centre);
        Kit.Button(root, new Rect(left, 984f, width, 76f), "자동 배치", window.OnClick_AutoPosition).MarkWhile(() => window.IsGrowing && window.formation.HasRoomForUnplacedHero);
        window.applyButton = Kit.MainButton(root, new Rect(left, 1072f, width, 84f), "저장", window.OnClick_Apply);
        window.applyButton.MarkWhile(() => window.IsGrowing && !window.formation.HasRoomForUnplacedHero);
        window.heroList = TeamManagementHeroList.Build(root, new Rect(listLeft, 648f, 420f, 516f), window.formation, window.OnChosen);
        return root;
    }

    void OnClick_Close()
    {
        SoundManager.PlayButtonClick();
        Hide();
    }
}

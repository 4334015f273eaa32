using System.Numerics;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

public sealed partial class UIManager
{
    const float ButtonSize = 56f, Pitch = 64f, RightX = 656f, Top = 72f;
    const int MinChatNews = 10;

    static readonly (eHudPlace Place, Rect Box)[] places =
    [
        (eHudPlace.Boosters,     new(8f, 72f, 56f, 312f)),
        (eHudPlace.Mission,      new(365f, 132f, 280f, 56f)),
        (eHudPlace.Notices,      new(75f, 132f, 280f, 56f)),
        (eHudPlace.EventGift,    new(656f, 328f, 56f, 56f)),
        (eHudPlace.HourlyGift,   new(8f, 392f, 56f, 56f)),
        (eHudPlace.QueuedSkills, new(80f, 458f, 280f, 64f)),
        (eHudPlace.Skills,       new(368f, 458f, 344f, 64f)),
    ];

    /// <summary>What makes room while something other than the stage ladder is fought.</summary>
    readonly List<SceneObject> hideObjects = [];
    SceneObject overlay = null!;    // bound by Build
    Panel stagePanel = null!;
    KitButton saveButton = null!;
    ProgressBar saveIcon = null!;
    int chatNews;

    /// <summary>"STAGE 1284".</summary>
    public Label stage { get; private set; } = null!;

    /// <summary>Health bars, names and flags of those who fight; in units of the canvas, behind the buttons.</summary>
    public SceneObject battleUI_UnitContainer { get; private set; } = null!;

    /// <summary>Damage numbers, above the health bars.</summary>
    public SceneObject uiEffectContainer { get; private set; } = null!;

    /// <summary>What units say, for a moment in front of the cards.</summary>
    public SceneObject Balloons { get; private set; } = null!;

    /// <summary>The buttons of mail box and achievements, which are marked as long as something waits there.</summary>
    public IReadOnlyDictionary<eAlramType, KitButton> AlramIcons => alramIcons;
    readonly Dictionary<eAlramType, KitButton> alramIcons = [];

    static SceneObject Build()
    {
        SceneObject battlefield = CanvasLayer.Get(eCanvasLayer.Battlefield);
        var root = new SceneObject(nameof(UIManager), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = -2 };
        UIManager manager = root.AddComponent<UIManager>();
        manager.battleUI_UnitContainer = new SceneObject("units", battlefield) { DrawOrder = 1 };
        manager.uiEffectContainer = new SceneObject("effects", battlefield) { DrawOrder = 2 };
        manager.Balloons = new SceneObject("balloons", CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = -2 };
        manager.overlay = new SceneObject("pieces", root);
        manager.BuildStageLabel(root);
        manager.BuildRightMenu(root);
        manager.BuildRightColumn(root);
        root.SetActive(false);    // until the game has started; the title screen opens windows too
        return root;
    }

    /// <summary>Shows or hides the right side and the cards, for other battles than the stage ladder's.</summary>
    public void ShowTopRightMenu(bool show)
    {
        foreach (SceneObject thing in hideObjects)
            thing.SetActive(show);
        stagePanel.Alpha = show && showMore ? 0f : 1f;    // an open menu stands in its place, but not while it is hidden
    }

    static bool HasAchieved =>
        DataManager.Instance.userData.archivementData.HasMark() || DataManager.Instance.userData.dailyQuestData.dailyQuestInfo.CanGetReward();

    /// <summary>
    /// There is something new in the chat, or nothing that the player hasn't seen. Others talk all day: it is marked when more has come together,
    /// and at once for whoever waits for an answer.
    /// </summary>
    public void SetShowNewMessageIcon(bool show, eChatType chatType)
    {
        if (show)
        {
            ChatManager.Instance.SetShowNewIcon(chatType);
            if (ChatManager.Instance.IsShow())
                return;
        }
        chatNews = show ? chatNews + 1 : 0;
    }

    /// <summary>The player has said something in the chat.</summary>
    public void ExpectAnswer() => chatNews = MinChatNews - 1;

    void BuildStageLabel(SceneObject root)
    {
        stagePanel = Kit.Panel(root, "stage", new Rect(240f, 76f, 240f, 48f));
        Kit.NineSlice(stagePanel.Object, new Rect(0f, 0f, 240f, 48f), "stage label");
        stage = Kit.Label(stagePanel.Object, new Rect(12f, 0f, 216f, 46f), "", Theme.StageLabel, TextAlign.Centre);
    }

    void BuildRightColumn(SceneObject root)
    {
        SceneObject column = Kit.Container(root, "right", new Rect(RightX, Top, 0f, 0f));
        hideObjects.Add(column);
        KitButton showMoreButton = Kit.SquareButton(column, Box(0), "down", OnClick_MoreInfo);
        MarkWhile(showMoreButton, () => !showMore && HasAchieved);    // open, the menu shows its marks itself
        showMoreIcon = showMoreButton.Icon!;
        showMoreIcon.Pivot = new Vector2(0.5f);
        showMoreIcon.Object.LocalPosition = new Vector3(ButtonSize / 2f, ButtonSize / 2f, 0f);
        KitButton mail = alramIcons[eAlramType.Mail] = Kit.SquareButton(column, Box(1), "mail", OnClick_Mail);
        MarkWhile(mail, () => DataManager.Instance.userData.mailData.HasMark());
        MarkWhile(Kit.SquareButton(column, Box(2), "chat", OnClick_Community), () => chatNews >= MinChatNews);
        saveButton = Kit.SquareButton(column, Box(3), "save", OnClick_Save);
        saveIcon = AddGauge(saveButton);

        static Rect Box(int row) => new(0f, row * Pitch, ButtonSize, ButtonSize);
    }

    static ProgressBar AddGauge(KitButton button) => Kit.ProgressBar(button.Content, new Rect(8f, ButtonSize - 13f, ButtonSize - 16f, 6f));

    /// <summary>The column stands at the screen's edge, and leaves no room beyond the corner.</summary>
    static void MarkWhile(KitButton button, Func<bool> isDue) => Mark.Add(button.Object, ButtonSize, isDue);

    void ShowSaveCooldown()
    {
        saveIcon.Value = sumTimeForSave / saveTimeDelay;
        saveButton.IsEnabled = sumTimeForSave >= saveTimeDelay;
    }

    /// <summary>Puts what the rooms have for the main screen in its place.</summary>
    void AddPieces()
    {
        foreach (var (place, box) in places)
        {
            SceneObject corner = Kit.Container(overlay, place.ToString(), box);
            if (place is eHudPlace.Mission or eHudPlace.Notices or eHudPlace.EventGift or eHudPlace.HourlyGift)
                hideObjects.Add(corner);
            foreach (RegisteredMethod<HudAttribute> piece in World.Registry.GetMethods<HudAttribute>())
                if (piece.Attribute.Place == place)
                    piece.Method.Build().SetParent(corner, keepPosition: false);
        }
    }
}

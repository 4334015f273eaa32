using System.Numerics;

namespace Vellicor.Game;

public sealed partial class UIManager
{
    const float ButtonSize = 56f;
    const float ButtonPitch = 64f;
    const float RightColumnX = 656f;
    const float Top = 72f;

    /// <summary>The button of the chat gets a red dot when this number of new messages has arrived.</summary>
    const int MessagesForMark = 10;

    /// <summary>The areas in which other parts of the game put their controls, see <see cref="HudAttribute"/>.</summary>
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

    /// <summary>The controls that are hidden during special battles such as raids and dungeons.</summary>
    readonly List<SceneObject> ladderControls = [];

    /// <summary>The number of chat messages that the player hasn't seen.</summary>
    int newMessageCount;

    /// <summary>The parent of the controls that other classes add to the main screen with <see cref="HudAttribute"/>, such as the current mission.</summary>
    SceneObject registeredControls = null!;    // Build sets this field and the following ones.

    Panel stagePanel = null!;
    KitButton saveButton = null!;
    ProgressBar saveProgressBar = null!;

    /// <summary>The label with the current stage, for example "STAGE 1284".</summary>
    public Label StageLabel { get; private set; } = null!;

    /// <summary>Contains the health bars, names and flags of the fighting units. It lies behind the buttons.</summary>
    public SceneObject UnitLabelContainer { get; private set; } = null!;

    /// <summary>Contains the damage numbers, which lie above the health bars.</summary>
    public SceneObject DamageNumberContainer { get; private set; } = null!;

    /// <summary>
    /// Contains the speech balloons of units. They are drawn above the cards that lie over the battle, such as the one with the current mission.
    /// </summary>
    public SceneObject BalloonContainer { get; private set; } = null!;

    /// <summary>The buttons of the mail box and of the achievements. They have a red dot while the player should collect something.</summary>
    public Dictionary<eMarkedButton, KitButton> MarkedButtons { get; } = [];

    static SceneObject Build()
    {
        SceneObject battlefield = CanvasLayer.Get(eCanvasLayer.Battlefield);
        var root = new SceneObject(nameof(UIManager), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = -2 };
        UIManager manager = root.AddComponent<UIManager>();
        manager.UnitLabelContainer = new SceneObject("units", battlefield) { DrawOrder = 1 };
        manager.DamageNumberContainer = new SceneObject("effects", battlefield) { DrawOrder = 2 };
        manager.BalloonContainer = new SceneObject("balloons", CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = -2 };
        manager.registeredControls = new SceneObject("registered controls", root);
        manager.BuildStageLabel(root);
        manager.BuildRightMenu(root);
        manager.BuildRightColumn(root);
        root.SetActive(false);    // The title screen can open windows before the game has started. Init activates the object.
        return root;
    }

    /// <summary>
    /// Shows or hides the controls that special battles such as raids don't need: the buttons on the right, and cards such as the one with the current mission.
    /// </summary>
    public void ShowLadderControls(bool show)
    {
        foreach (SceneObject control in ladderControls)
            control.SetActive(show);
        bool isStageCoveredByMenu = show && isMenuOpen;
        stagePanel.Alpha = isStageCoveredByMenu ? 0f : 1f;
    }

    /// <summary>Whether the player should collect the reward of an achievement or of a daily quest.</summary>
    static bool HasAchievementReward
    {
        get
        {
            UserData user = DataManager.Instance.userData;
            return user.achievementData.HasMark() || user.dailyQuestData.dailyQuestInfo.CanGetReward();
        }
    }

    /// <summary>Called when the player has opened the chat, so that the button of the chat loses its red dot.</summary>
    public void ResetNewMessageCount() => newMessageCount = 0;

    /// <summary>
    /// Called when a chat message has arrived. Other players write all day, so the button of the chat only gets a red dot after several messages.
    /// </summary>
    public void CountNewMessage(eChatType chatType)
    {
        ChatManager.Instance.MarkTab(chatType);
        if (!ChatManager.Instance.IsShown())
            newMessageCount++;
    }

    /// <summary>
    /// Called when the player has written in the chat. The next message may be an answer, so the button of the chat then gets its red dot at once.
    /// </summary>
    public void MarkChatAtNextMessage() => newMessageCount = MessagesForMark - 1;

    void BuildStageLabel(SceneObject root)
    {
        stagePanel = Kit.Panel(root, "stage", new Rect(240f, 76f, 240f, 48f));
        Kit.NineSlice(stagePanel.Object, new Rect(0f, 0f, 240f, 48f), "stage label");
        StageLabel = Kit.Label(stagePanel.Object, new Rect(12f, 0f, 216f, 46f), "", Theme.StageLabel, TextAlign.Centre);
    }

    /// <summary>Builds the column of buttons at the right edge: menu, mail box, chat and save.</summary>
    void BuildRightColumn(SceneObject root)
    {
        SceneObject column = Kit.Container(root, "right", new Rect(RightColumnX, Top, 0f, 0f));
        ladderControls.Add(column);
        KitButton showMoreButton = Kit.SquareButton(column, GetBox(0), "down", OnClick_Menu);
        // This button opens the menu that contains the button of the achievements. It has a red dot while the player should collect a reward there. Once the
        // menu is open, the button of the achievements shows the dot itself.
        MarkWhile(showMoreButton, () => !isMenuOpen && HasAchievementReward);
        menuArrow = showMoreButton.Icon!;
        menuArrow.Pivot = new Vector2(0.5f);
        menuArrow.Object.LocalPosition = new Vector3(ButtonSize / 2f, ButtonSize / 2f, 0f);

        KitButton mailButton = Kit.SquareButton(column, GetBox(1), "mail", OnClick_Mail);
        MarkedButtons[eMarkedButton.Mail] = mailButton;
        MarkWhile(mailButton, () => DataManager.Instance.userData.mailData.HasMark());

        KitButton chatButton = Kit.SquareButton(column, GetBox(2), "chat", OnClick_Community);
        MarkWhile(chatButton, () => newMessageCount >= MessagesForMark);

        saveButton = Kit.SquareButton(column, GetBox(3), "save", OnClick_Save);
        saveProgressBar = AddProgressBar(saveButton);

        static Rect GetBox(int row) => new(0f, row * ButtonPitch, ButtonSize, ButtonSize);
    }

    /// <summary>Adds a thin progress bar near the lower edge of a button.</summary>
    static ProgressBar AddProgressBar(KitButton button)
    {
        const float sideMargin = 8f, height = 6f, bottomMargin = 7f;
        var box = new Rect(sideMargin, ButtonSize - bottomMargin - height, ButtonSize - 2f * sideMargin, height);
        return Kit.ProgressBar(button.Face, box);
    }

    /// <summary>
    /// Gives a button a red dot while the condition is true. The dot reaches less far beyond the button than usual. Otherwise the edge of the screen would cut
    /// off the dots of the right column.
    /// </summary>
    static void MarkWhile(KitButton button, Func<bool> condition) => Mark.Add(button.Object, ButtonSize, condition);

    /// <summary>Shows on the save button how long the player must still wait before the next save.</summary>
    void ShowSaveCooldown()
    {
        saveProgressBar.Value = secondsSinceSave / SaveCooldown;
        saveButton.IsEnabled = secondsSinceSave >= SaveCooldown;
    }

    /// <summary>Builds the controls that other parts of the game have registered for the main screen.</summary>
    void BuildRegisteredControls()
    {
        foreach (var (place, box) in places)
        {
            SceneObject container = Kit.Container(registeredControls, place.ToString(), box);
            bool isOnlyForStageLadder = place is eHudPlace.Mission or eHudPlace.Notices or eHudPlace.EventGift or eHudPlace.HourlyGift;
            if (isOnlyForStageLadder)
                ladderControls.Add(container);
            foreach (RegisteredMethod<HudAttribute> registration in World.Registry.GetMethods<HudAttribute>())
            {
                if (registration.Attribute.Place != place)
                    continue;
                SceneObject control = registration.Method.BuildObjectOrGetSingleton();
                control.SetParent(container, keepPosition: false);
            }
        }
    }
}

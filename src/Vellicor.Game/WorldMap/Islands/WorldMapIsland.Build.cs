namespace Vellicor.Game;

public sealed partial class WorldMapIsland
{
    /// <summary>Position and size of the buttons on the left side. The pitch is the distance from one button's upper edge to the next one's.</summary>
    const float SideX = 16f, SideY = 718f, SidePitch = 72f, SideWidth = 80f, SideHeight = 64f;

    /// <summary>Position and size of the counters on the right side, which show tickets and the shield.</summary>
    const float CounterRight = 704f, CounterY = 646f, CounterPitch = 52f, CounterWidth = 134f, CounterHeight = 44f;

    /// <summary>The rows of the counters, from the top: tickets for battles, tickets for leaving the season, and the shield.</summary>
    const int BattleTicketRow = 0, LeaveTicketRow = 1, ShieldRow = 2;

    /// <summary>The width and the x coordinate of the button with which the player joins or leaves the season. It is centred horizontally.</summary>
    const float ParticipationButtonWidth = 330f, ParticipationButtonX = (Canvas.Width - ParticipationButtonWidth) / 2f;

    const float TicketResetHeight = 30f;

    /// <summary>
    /// The y coordinate of the line with the time until the next free tickets. It stands above the button with which the player joins or leaves the season.
    /// </summary>
    internal const float TicketResetY = WorldMapUI.BottomButtonsY - TicketResetHeight - 8f;

    /// <summary>These labels show how many tickets the player has. Their indices are <see cref="BattleTicketRow"/> and <see cref="LeaveTicketRow"/>.</summary>
    readonly Label[] ticketLabels = new Label[2];    // assigned by Build

    /// <summary>The time until the next free tickets.</summary>
    Label ticketResetLabel = null!;
    Label nextBoxLabel = null!, shieldTimeLabel = null!;

    /// <summary>The button with which the player joins or leaves the season.</summary>
    KitButton participationButton = null!;

    /// <summary>The picture of the shield beside its remaining time. It is faint while the player has no island or no shield.</summary>
    Sprite shieldIcon = null!;

    /// <summary>The background behind <see cref="nextBoxLabel"/>, which shows the time until the storage gets another box.</summary>
    SceneObject nextBoxBackground = null!;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(WorldMapIsland), World.Current.Root);
        WorldMapIsland island = root.AddComponent<WorldMapIsland>();
        island.BuildSideButtons(root);
        island.BuildNextBoxLabel(root);
        island.ticketLabels[BattleTicketRow] = BuildTicketCounter(root, BattleTicketRow, eAssetType.IslandTicket, island.OnClick_BattleTicketInfo);
        island.ticketLabels[LeaveTicketRow] =
            BuildTicketCounter(root, LeaveTicketRow, eAssetType.IslandParticipantCancelTicket, island.OnClick_LeaveTicketInfo);
        island.BuildShieldCounter(root, ShieldRow);
        island.BuildTimeUntilFreeTickets(root);
        island.BuildParticipationButton(root);
        return root;
    }

    void BuildSideButtons(SceneObject root)
    {
        AddSideButton(root, row: 0, "chest", "창고", OnClick_Storage).MarkWhile(() => TempStorageKind.Island.HasMark(user));
        AddSideButton(root, row: 1, "shield", "방어 로그", OnClick_BattleLog);
        AddSideButton(root, row: 2, "team", "내 정보", OnClick_MyInfo);
        AddSideButton(root, row: 3, "question", "도움말", OnClick_Help);
    }

    static KitButton AddSideButton(SceneObject root, int row, string icon, string caption, Action onClicked) =>
        Kit.IconButton(root, new Rect(SideX, SideY + row * SidePitch, SideWidth, SideHeight), icon, caption, onClicked);

    /// <summary>Builds the time until the storage gets another box, to the right of the storage's button.</summary>
    void BuildNextBoxLabel(SceneObject root)
    {
        const float width = 80f, height = 32f, gap = 4f, textMargin = 4f;
        const float x = SideX + SideWidth + gap, y = SideY + (SideHeight - height) / 2f;
        nextBoxBackground = Kit.Panel(root, "time to next box", new Rect(x, y, width, height)).Object;
        Kit.NineSlice(nextBoxBackground, new Rect(0f, 0f, width, height), "name plate");

        var textArea = new Rect(textMargin, 0f, width - 2f * textMargin, height - 1f);
        nextBoxLabel = Kit.Label(nextBoxBackground, textArea, "", Theme.IconCaption, TextAlign.Centre);
    }

    /// <summary>Gets the area of a counter on the right side.</summary>
    /// <param name="row">The counter's position, from 0 at the top.</param>
    static Rect GetCounterArea(int row) => new(CounterRight - CounterWidth, CounterY + row * CounterPitch, CounterWidth, CounterHeight);

    /// <returns>The label for the number of tickets.</returns>
    static Label BuildTicketCounter(SceneObject root, int row, eAssetType ticket, Action onClicked)
    {
        Rect iconArea = GetCounterIconArea(x: 10f, size: 34f);
        SceneObject face = KitButton.Build(root, GetCounterArea(row), "button HUD", onClicked).Face;
        Kit.Icon(face, iconArea, Util.GetAssetAtlas(ticket), Util.GetAssetSprite(ticket));
        return BuildCounterText(face, iconArea);
    }

    void BuildShieldCounter(SceneObject root, int row)
    {
        Rect iconArea = GetCounterIconArea(x: 12f, size: 30f);
        SceneObject face = KitButton.Build(root, GetCounterArea(row), "button HUD", OnClick_ShieldInfo).Face;
        shieldIcon = Kit.Icon(face, iconArea, "magic shield");
        shieldTimeLabel = BuildCounterText(face, iconArea);
    }

    static Rect GetCounterIconArea(float x, float size) => new(x, (CounterHeight - size) / 2f, size, size);

    /// <summary>Builds the text of a counter, to the right of its icon.</summary>
    static Label BuildCounterText(SceneObject face, Rect iconArea)
    {
        const float gap = 4f, rightMargin = 12f;
        float x = iconArea.Right + gap;
        return Kit.Label(face, new Rect(x, 0f, CounterWidth - x - rightMargin, CounterHeight - 1f), "", Theme.Amount, TextAlign.Right);
    }

    /// <summary>Builds the line with the time until the next free tickets, above the button with which the player joins or leaves the season.</summary>
    void BuildTimeUntilFreeTickets(SceneObject root)
    {
        const float textMargin = 8f;
        var plateArea = new Rect(ParticipationButtonX, TicketResetY, ParticipationButtonWidth, TicketResetHeight);
        Kit.NineSlice(root, plateArea, "name plate");
        var textArea = new Rect(plateArea.X + textMargin, plateArea.Y, plateArea.Width - 2f * textMargin, plateArea.Height - 1f);
        ticketResetLabel = Kit.Label(root, textArea, "", Theme.IconCaption, TextAlign.Centre);
    }

    /// <summary>Builds the button with which the player joins or leaves the season.</summary>
    void BuildParticipationButton(SceneObject root)
    {
        const float height = 58f, margin = 14f, iconSize = 40f, gap = 8f;
        const float captionX = margin + iconSize + gap;
        var iconArea = new Rect(margin, (height - iconSize) / 2f, iconSize, iconSize);
        var captionArea = new Rect(captionX, 0f, ParticipationButtonWidth - captionX - margin, height - 2f);

        var buttonArea = new Rect(ParticipationButtonX, WorldMapUI.BottomButtonsY, ParticipationButtonWidth, height);
        participationButton = KitButton.Build(root, buttonArea, "button main", OnClick_JoinOrLeave);
        participationButton.IsClickableWhenDisabled = true;
        participationButton.MarkWhile(() => user.islandData.ShouldJoinSeason);
        participationButton.Icon = Kit.Icon(participationButton.Face, iconArea, Util.GetAtlas(eAtlasType.UIIcon), "");
        participationButton.Caption = Kit.Label(participationButton.Face, captionArea, "", Theme.MainButton with { Size = 22f }, TextAlign.Centre);
    }

    /// <summary>Updates two texts: the season's remaining time, which is part of the region's title, and the time until the next free tickets.</summary>
    void UpdateRemainingTimes()
    {
        WorldMap.Instance.UpdateTitle();
        string nextMidnight = Util.GetStartOfDay(daysFromToday: 1);
        long seconds = Math.Max(0, Util.GetDiffSec(nextMidnight, Util.Now()));
        ticketResetLabel.Text = Locale.Text("자원섬 티켓 리셋: {0} 남음", Util.GetDurationInLargestUnit(seconds));
    }

    /// <summary>
    /// Shows on the button whether the player would join or leave the season. Before the beginner's missions are completed, the button looks disabled, and a
    /// click says why.
    /// </summary>
    void UpdateParticipationButton()
    {
        bool participates = user.IsParticipantIslandNow();
        TextStyle captionStyle = participates ? Theme.Button : Theme.MainButton;
        participationButton.IsEnabled = true;    // A disabled button greys out its caption, so the new style must be set before.
        participationButton.BackgroundName = participates ? "button secondary" : "button main";
        participationButton.Icon!.SpriteName = participates ? "world_island_button_x" : "world_island_button";
        participationButton.Caption!.Style = captionStyle with { Size = 22f };
        participationButton.Caption.Text = Locale.Text(participates ? "점령전 참가 취소" : "점령전 참가");
        participationButton.IsEnabled = MissionManager.Instance.AreAllMissionsDone();
    }

    void UpdateStorage()
    {
        bool hasIsland = user.IsParticipantIslandNow() && user.islandData.HasMyIsland();
        string storageState = hasIsland ? user.islandStorageData.GetStateText() : "";
        nextBoxBackground.SetActive(storageState.Length > 0);
        nextBoxLabel.Text = storageState;
        nextBoxLabel.Style = user.islandStorageData.IsFull() ? Theme.Amount with { Color = Theme.ShortageColor } : Theme.IconCaption;
    }

    void UpdateShieldLabel()
    {
        string shieldEnd = user.userSaveData.islandShieldTime;
        long seconds = shieldEnd.Length > 0 ? Util.GetDiffSec(shieldEnd, Util.Now()) : 0;
        bool hasShield = seconds > 0;
        bool hasIsland = user.IsParticipantIslandNow() && user.islandData.HasMyIsland();
        shieldIcon.Color = hasIsland && hasShield ? Color.White : Color.White.WithOpacity(0.5f);
        shieldTimeLabel.Text = hasShield ? Util.GetDurationWithUnitLetter(seconds) : "-";
    }
}

using System.Numerics;

namespace Vellicor.Game;

public sealed partial class WorldMapIsland
{
    const float Left = 16f, Top = 718f, Pitch = 72f, ButtonWidth = 80f, ButtonHeight = 64f;
    const float LineHeight = 30f;

    /// <summary>Where the line with the next tickets begins, and below it the button.</summary>
    internal const float TicketResetY = WorldMapUI.BottomButtonsY - LineHeight - 8f;

    const float CounterWidth = 134f, CounterHeight = 44f, Right = 704f;

    readonly Label[] ticketLabel = new Label[2];    // bound by Build
    Label seasonInfo = null!, storageRemainTime = null!, shieldRemainTime = null!;
    KitButton participantButton = null!;
    Sprite shieldEffect = null!;
    SceneObject storageEffect = null!;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(WorldMapIsland), World.Current.Root);
        WorldMapIsland island = root.AddComponent<WorldMapIsland>();
        island.BuildSide(root);
        island.ticketLabel[0] = Counter(root, 0, eAssetType.IslandTicket, island.OnClick_BattleTicketInfo);
        island.ticketLabel[1] = Counter(root, 1, eAssetType.IslandParticipantCancelTicket, island.OnClick_ParticipantTicketInfo);
        island.BuildShield(root);
        island.BuildFoot(root);
        return root;
    }

    void BuildSide(SceneObject root)
    {
        Side(0, "chest", "창고", OnClick_Storage).MarkWhile(() => TempStorageKind.Island.HasMark(user));
        Side(1, "shield", "방어 로그", OnClick_BattleLog);
        Side(2, "team", "내 정보", OnClick_MyInfo);
        Side(3, "question", "도움말", OnClick_Help);
        // Until the next box.
        Panel time = Kit.Panel(root, "time to next box", new Rect(Left + ButtonWidth + 4f, Top + 16f, 72f, 32f));
        storageEffect = time.Object;
        Kit.NineSlice(storageEffect, new Rect(0f, 0f, time.Width, time.Height), "name plate");
        storageRemainTime = Kit.Label(storageEffect, new Rect(4f, 0f, time.Width - 8f, time.Height - 1f), "", Theme.IconCaption, TextAlign.Centre);

        KitButton Side(int row, string icon, string caption, Action clicked) =>
            Kit.IconButton(root, new Rect(Left, Top + row * Pitch, ButtonWidth, ButtonHeight), icon, caption, clicked);
    }

    static Label Counter(SceneObject root, int row, eAssetType ticket, Action clicked)
    {
        const float iconSize = 34f;
        KitButton button = KitButton.Build(root, new Rect(Right - CounterWidth, 646f + row * (CounterHeight + 8f), CounterWidth, CounterHeight), "button HUD", clicked);
        Kit.Icon(button.Content, new Rect(10f, (CounterHeight - iconSize) / 2f, iconSize, iconSize), Util.GetAssetAtlas(ticket), Util.GetAssetSprite(ticket));
        return Kit.Label(button.Content, new Rect(iconSize + 14f, 0f, CounterWidth - iconSize - 26f, CounterHeight - 1f), "", Theme.Amount, TextAlign.Right);
    }

    void BuildShield(SceneObject root)
    {
        const float iconSize = 30f;
        var box = new Rect(Right - CounterWidth, 646f + 2f * (CounterHeight + 8f), CounterWidth, CounterHeight);
        SceneObject face = KitButton.Build(root, box, "button HUD", OnClick_ShieldInfo).Content;
        shieldEffect = Kit.Icon(face, new Rect(12f, (CounterHeight - iconSize) / 2f, iconSize, iconSize), "magic shield");
        shieldRemainTime = Kit.Label(face, new Rect(iconSize + 16f, 0f, CounterWidth - iconSize - 28f, CounterHeight - 1f), "", Theme.Amount, TextAlign.Right);
    }

    void BuildFoot(SceneObject root)
    {
        const float width = 330f, height = 58f, y = WorldMapUI.BottomButtonsY;
        float x = (Canvas.Width - width) / 2f;
        Kit.NineSlice(root, new Rect(x, TicketResetY, width, LineHeight), "name plate");
        seasonInfo = Kit.Label(root, new Rect(x + 8f, TicketResetY, width - 16f, LineHeight - 1f), "", Theme.IconCaption, TextAlign.Centre);
        participantButton = KitButton.Build(root, new Rect(x, y, width, height), "button main", OnClick_Participant);
        participantButton.Icon = Kit.Icon(participantButton.Content, new Rect(14f, 9f, 40f, 40f), Util.GetAtlas(eAtlasType.UIIcon), "");
        participantButton.Caption = Kit.Label(participantButton.Content, new Rect(62f, 0f, width - 76f, height - 2f),
            "", Theme.MainButton with { Size = 22f }, TextAlign.Centre);
    }

    void UpdateSeasonInfo()
    {
        WorldMap.Instance.UpdateTitle();
        long seconds = Math.Max(0, Util.GetDiffSec(Util.NowOnTime(1), Util.Now()));
        seasonInfo.Text = Locale.Text("자원섬 티켓 리셋: {0} 남음", Util.GetRemainTimeInfoShortText(seconds));
    }

    void UpdateParticipantIcon()
    {
        bool participates = user.IsParticipantIslandNow();
        participantButton.Kind = participates ? "button secondary" : "button main";
        participantButton.Icon!.SpriteName = participates ? "world_island_button_x" : "world_island_button";
        participantButton.Caption!.Style = (participates ? Theme.Button : Theme.MainButton) with { Size = 22f };
        participantButton.Caption.Text = Locale.Text(participates ? "점령전 참가 취소" : "점령전 참가");
    }

    void UpdateStoreage()
    {
        string time = user.IsParticipantIslandNow() && user.islandData.HasMyIsland() ? user.islandStorageData.GetRemainTime() : "";
        storageEffect.SetActive(time.Length > 0);
        storageRemainTime.Text = time;
        storageRemainTime.Style = user.islandStorageData.IsFull() ? Theme.Amount with { Color = Theme.ShortageColor } : Theme.IconCaption;
    }

    void UpdateShieldLabel()
    {
        string end = user.userSaveData.islandShieldTime;
        long seconds = end.Length > 0 ? Util.GetDiffSec(end, Util.Now()) : 0;
        bool isOfUse = user.IsParticipantIslandNow() && user.islandData.HasMyIsland();
        shieldEffect.Color = isOfUse && seconds > 0 ? Color.White : Color.White.WithOpacity(0.5f);
        shieldRemainTime.Text = seconds > 0 ? Util.GetRemainTimeInfoShortText2(seconds) : "-";
    }
}

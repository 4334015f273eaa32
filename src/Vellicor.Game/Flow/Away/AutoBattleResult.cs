using System.Numerics;

namespace Vellicor.Game;

/// <summary>The window that shows what the heroes have earned while the player was away. The rewards are already in the mailbox and the storage.</summary>
public sealed class AutoBattleResult : Component, iShow<int>, iShow<AwayReward>
{
    const int Columns = 8;
    const float BarHeight = 20f, NameWidth = 210f, CellSize = 64f, CellPitch = 72f, TileHeight = 140f, TileGap = 12f, IconSize = 68f;

    /// <summary>The progress bars in the window. They show how long the player was away, and for how many of these seconds each booster was running.</summary>
    static readonly (Func<string> GetName, Func<TimeAway, long> GetSeconds)[] timeBarContents =
    [
        (() => Locale.Text("총 시간"),                       away => away.Total),
        (() => Util.GetAssetName(eAssetType.Speed),       away => away.DoubleSpeed),
        (() => Util.GetAssetName(eAssetType.Speed3X),     away => away.TripleSpeed),
        (() => Util.GetAssetName(eAssetType.GoldBuff),    away => away.DoubleGold),
    ];

    readonly List<ProgressBar> timeBars = [];
    readonly List<Label> gainLabels = [];
    Label timeLabel = null!, resourcesHeading = null!;    // assigned by Build
    ListPanel resourceList = null!;
    KitButton claimButton = null!;

    [Window(eWindowType.AutoBattleResult, HidesAssets = true)]
    public static SceneObject Build() => Kit.Window<AutoBattleResult>("자동 전투 보상", (window, body) =>
    {
        body.TranslatedLabel("게임에 접속하지 않으신 동안 자동으로 전투를 한 결과입니다.");
        window.timeLabel = Kit.Label(body.Object, body.ReserveBox(44f), "", Theme.WindowTitle with { Size = 36f }, TextAlign.Centre);
        window.AddGainTiles(body);
        window.AddTimeBars(body);
        window.resourcesHeading = Kit.Label(body.Object, body.ReserveBox(28f), "", Theme.Hint, TextAlign.Centre);
        window.resourceList = Kit.List(body.Object, body.ReserveBox(3f * CellPitch + 8f), new Vector2(CellPitch), Columns);
        window.resourceList.EmptyNote = Locale.Text("없음@자원");
        window.claimButton = body.MainButton("메일로 받기", window.OnClick_Get);
    }, WindowSize.Tall, hasClose: false);

    /// <summary>Hands out and shows the reward for the time offline, after the start of the game.</summary>
    /// <param name="minutesOffline">Has no effect, because the player's record contains the exact times.</param>
    public void Show(int minutesOffline) => Show(AwayReward.Grant(TimeAway.SinceLastSave(DataManager.Instance.userData)));

    public void Show(AwayReward reward)
    {
        GameManager.Instance.SetPause(ePauseReason.UnrequestedWindow, pause: true);
        claimButton.IsEnabled = true;
        ShowTimes(reward.Away);
        ShowGains(reward.Amounts);
        ShowResources(reward.Found);
    }

    void ShowTimes(TimeAway away)
    {
        timeLabel.Text = Util.GetDurationInTwoUnits(away.Total);
        for (int i = 0; i < timeBarContents.Length; i++)
            timeBars[i].Value = timeBarContents[i].GetSeconds(away) / (float)TimeAway.MaxSeconds;
    }

    void ShowGains(long[] amounts)
    {
        for (int i = 0; i < gainLabels.Count; i++)
        {
            bool isSilver = AwayReward.Assets[i] == eAssetType.Silver;
            gainLabels[i].Text = isSilver ? amounts[i].ToAbbFormat() : amounts[i].ToNumberFormat();
        }
    }

    void ShowResources((ItemInfo Item, int Stored)[] resourcesFound)
    {
        string heading = Locale.Text("월드맵 자원");
        bool isAnyStored = Array.Exists(resourcesFound, resource => resource.Stored > 0);
        resourcesHeading.Text = isAnyStored ? Phrase.WithNote(heading, Locale.Text("* 창고에 보관")) : heading;

        resourceList.Clear();
        foreach (var sameItems in resourcesFound.GroupBy(resource => (resource.Item.itemID, resource.Item.itemQuality)))
        {
            ItemInfo item = sameItems.First().Item;
            int totalCount = sameItems.Sum(resource => resource.Item.count);
            int storedCount = sameItems.Sum(resource => resource.Stored);
            int mailedCount = totalCount - storedCount;
            if (storedCount > 0)
                AddResource(item, storedCount, isStored: true);
            if (mailedCount > 0)
                AddResource(item, mailedCount, isStored: false);
        }
        resourceList.Reposition();
    }

    public void OnClick_Get()
    {
        claimButton.IsEnabled = false;
        SoundManager.PlayButtonClick();
        DataManager.Instance.StartSave(evenDuringPause: true, showsResult: false, forceSaveToServer: false);
        this.CloseContainingWindow(eWindowResult.Confirm);
    }

    protected override void OnDeactivate() => GameManager.Instance.SetPause(ePauseReason.UnrequestedWindow, pause: false);

    /// <summary>Adds a cell for found items.</summary>
    /// <param name="isStored">Whether the items are in the storage, which the cell shows by a "*". Otherwise they were sent by mail.</param>
    void AddResource(ItemInfo item, int count, bool isStored)
    {
        string noteForStoredItems = isStored ? "*" : "";
        ItemCell cell = Kit.Cell(resourceList.Content, 0f, 0f, CellSize, hasQualityFrame: true);
        cell.Show(item.GetCellContent() with { Count = count.ToNumberFormat(), UpperLeftText = noteForStoredItems });
        cell.ShowTooltipOnTouch(item);
    }

    /// <summary>Adds a bar for the total time, and one for the time with each booster.</summary>
    void AddTimeBars(Body body)
    {
        const float margin = 2f, gapBesideName = 8f;
        foreach (var (getName, _) in timeBarContents)
        {
            Rect row = body.ReserveBox(BarHeight + 2f * margin);
            Rect nameBox = row with { Width = NameWidth - gapBesideName };
            var barBox = new Rect(row.X + NameWidth, row.Y + margin, row.Width - NameWidth, BarHeight);
            Kit.Label(body.Object, nameBox, getName(), Theme.Hint);
            timeBars.Add(Kit.ProgressBar(body.Object, barBox));
        }
        AddLabelsBelowTimeBars(body);
    }

    /// <summary>Labels the bars: the shortest rewarded time below their left end, and the longest one below their right end.</summary>
    static void AddLabelsBelowTimeBars(Body body)
    {
        const float height = 24f, shiftTowardsBars = 4f;
        Rect row = body.ReserveBox(height);
        var boxBelowBars = new Rect(row.X + NameWidth, row.Y - shiftTowardsBars, row.Width - NameWidth, height);
        TextStyle style = Theme.Hint with { Size = 16f };
        string shortestTime = Locale.Text("{0}분", TimeAway.MinMinutes);
        string longestTime = Locale.Text("{0}일", TimeAway.MaxSeconds / Util.DaySeconds);
        Kit.Label(body.Object, boxBelowBars, shortestTime, style);
        Kit.Label(body.Object, boxBelowBars, longestTime, style, TextAlign.Right);
    }

    /// <summary>Adds a large tile for each earned currency.</summary>
    void AddGainTiles(Body body)
    {
        Rect row = body.ReserveBox(TileHeight);
        int tileCount = AwayReward.Assets.Length;
        float width = (row.Width - (tileCount - 1) * TileGap) / tileCount;
        var iconBox = new Rect((width - IconSize) / 2f, 6f, IconSize, IconSize);
        var amountBox = new Rect(8f, 74f, width - 16f, 34f);
        var nameBox = new Rect(6f, 108f, width - 12f, 24f);
        foreach (eAssetType asset in AwayReward.Assets)
        {
            float tileX = row.X + gainLabels.Count * (width + TileGap);
            SceneObject tile = Kit.Container(body.Object, "gain", row with { X = tileX });
            Kit.NineSlice(tile, new Rect(0f, 0f, width, TileHeight), "well");
            Kit.Icon(tile, iconBox, Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset));
            gainLabels.Add(Kit.Label(tile, amountBox, "", Theme.Amount with { Size = 28f }, TextAlign.Centre));
            Kit.Label(tile, nameBox, Util.GetAssetName(asset), Theme.Hint, TextAlign.Centre);
        }
    }
}

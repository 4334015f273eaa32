using System.Numerics;
using Roveru77;

namespace Vellicor.Game;

/// <summary>
/// Shows what the heroes earned while the player was away. It has been sent by mail and to the storage already; a touch opens the mail, and
/// what it holds flies to its counters.
/// </summary>
public sealed class AutoBattleResult : Component, iShow<int>
{
    const int MailDays = 7, Columns = 8, DaySeconds = 86_400, LeastMinutes = 10;
    const float BarHeight = 20f, NameWidth = 210f, CellSize = 64f, CellPitch = 72f, TileHeight = 140f, TileGap = 12f, IconSize = 68f;

    static readonly eAssetType[] assets = [eAssetType.Gold, eAssetType.RebirthPoint, eAssetType.Silver];

    /// <summary>A unit of each comes in so many seconds.</summary>
    static readonly (int Seconds, Func<ItemData, ItemInfo> Draw)[] resources =
    [
        (1_170, items => items.GetRandomMine()),
        (990, items => items.GetRandomLumber()),
        (810, items => items.GetRandomFlower()),
    ];

    readonly List<ProgressBar> progress = [];
    readonly List<(Sprite Icon, Label Amount)> gains = [];
    Label time = null!;    // bound by Build
    ListPanel grid = null!;
    KitButton buttonFrame = null!;
    MailInfo mail = null!;    // sent by Show

    [Window(eMessageBoxType.AutoBattleResult, Pauses = true, HidesAssets = true)]
    public static SceneObject Build() => Kit.Window<AutoBattleResult>("자동 전투 보상", (window, body) =>
    {
        body.Text("게임에 접속하지 않으신 동안 자동으로 전투를 한 결과입니다.");
        window.time = Kit.Raw(body.Object, body.Take(44f), "", Look.WindowTitle with { Size = 36f }, TextAlign.Centre);
        window.AddGains(body);
        window.AddBars(body);
        Kit.Text(body.Object, body.Take(28f), "월드맵 자원(* 창고에 보관)", Look.Hint, TextAlign.Centre);
        window.grid = Kit.List(body.Object, body.Take(3f * CellPitch + 8f), new Vector2(CellPitch), Columns);
        body.MainButton("받기", window.OnClick_Get, button => window.buttonFrame = button);
    }, WindowSize.Tall, hasClose: false);

    public void Show(int diffMin)
    {
        buttonFrame.IsEnabled = true;
        UserData player = DataManager.Instance.userData;
        TimeAway away = TimeAway.Of(player);
        (long Value, int Bar)[] shares = [(away.Total, 0), (away.Double, 1), (away.Triple, 2), (away.DoubleGold, 3)];
        foreach (var (value, bar) in shares)
            progress[bar].Value = value / (float)TimeAway.Most;

        int bestStage = player.GetClearedRealMaxStageLevel(eStageMode.Forest);
        int jump = (int)Math.Max(0, Util.ToLong(player.userArtifactData.GetAbilityValue(eArtifactAbilityType.StageJump)));
        long goldAmount = away.GetGold(bestStage, jump);
        long pointAmount = away.GetRebirthPoint(player.GetAmountRebirthPoint(bestStage / 2));
        long silverAmount = TimeAway.GetSilver(player.questData.GetTotalOfflineSilver(away.Total), goldAmount);
        time.Text = Util.GetRemainTimeInfoTextType2(away.Total);
        long[] amounts = [goldAmount, pointAmount, silverAmount];
        for (int i = 0; i < assets.Length; i++)
            gains[i].Amount.Text = assets[i] == eAssetType.Silver ? amounts[i].ToAbbFormat() : amounts[i].ToNumberFormat();
        mail = new MailInfo { title = "자동 전투 보상", assetList = [.. assets.Zip(amounts, Reward.Asset).Where(asset => asset.amount > 0)] };
        player.AddMail(mail, MailDays);
        AddItem(away.Total);
    }

    public void OnClick_Get()
    {
        buttonFrame.IsEnabled = false;
        SoundManager.PlayButtonClick();
        foreach (AssetInfoClass asset in mail.assetList)
            GettingAssetEffect.ShowOnCanvas(gains[Array.IndexOf(assets, asset.assetType)].Icon.Object.BoxOnCanvas().Centre, asset.assetType);
        UserData player = DataManager.Instance.userData;
        if (player.TakeMail(mail) && player.GetMailList().Count == 0)
            UIManager.Instance.SetShowNew(eAlramType.Mail, isNew: false);
        DataManager.Instance.ForceSaveData(passCheckPause: true, needToShowResult: false, forceSaveToServer: false);
        this.CloseWindow(eMessageBoxResult.Confirm);
    }

    /// <summary>Ore, wood and flowers go into the storage, each kind as a whole.</summary>
    void AddItem(long seconds)
    {
        var found = new List<ItemInfo>();
        foreach (var (time, draw) in resources)
            for (long count = seconds / time; count > 0; count--)
                AddItem(found, draw(ItemData.Instance));
        grid.Clear();
        foreach (ItemInfo item in found)
        {
            StorageManager.Instance.AddItem(item, item.count);
            MailBoxAssetItem.Build(grid.Content, 0f, 0f, CellSize).Init(Reward.Item(item.itemID, item.itemQuality, item.count));
        }
        grid.Reposition();
    }

    static void AddItem(List<ItemInfo> itemList, ItemInfo item)
    {
        if (itemList.Find(known => known.itemID == item.itemID && known.itemQuality == item.itemQuality) is { } known)
        {
            known.count++;
            return;
        }
        item.count = 1;
        itemList.Add(item);
    }

    /// <summary>The time away, and how much of it ran under each booster.</summary>
    void AddBars(Body body)
    {
        string[] names = [Locale.Text("총 시간"), Util.GetAssetString(eAssetType.Speed), Util.GetAssetString(eAssetType.Speed3X), Util.GetAssetString(eAssetType.GoldBuff)];
        foreach (string name in names)
        {
            Rect row = body.Take(BarHeight + 4f);
            Kit.Raw(body.Object, row with { Width = NameWidth - 8f }, name, Look.Hint);
            progress.Add(Kit.Progress(body.Object, new Rect(row.X + NameWidth, row.Y + 2f, row.Width - NameWidth, BarHeight)));
        }
        Rect ends = body.Take(24f);
        var scale = new Rect(ends.X + NameWidth, ends.Y - 4f, ends.Width - NameWidth, ends.Height);
        Kit.Raw(body.Object, scale, Locale.Text("{0}분", LeastMinutes), Look.Hint with { Size = 16f });
        Kit.Raw(body.Object, scale, Locale.Text("{0}일", TimeAway.Most / DaySeconds), Look.Hint with { Size = 16f }, TextAlign.Right);
    }

    /// <summary>What was earned, large and side by side.</summary>
    void AddGains(Body body)
    {
        Rect row = body.Take(TileHeight);
        float width = (row.Width - (assets.Length - 1) * TileGap) / assets.Length;
        foreach (eAssetType asset in assets)
        {
            SceneObject tile = Kit.Place(body.Object, "gain", row with { X = row.X + gains.Count * (width + TileGap) });
            Kit.Plate(tile, new Rect(0f, 0f, width, TileHeight), "well");
            Sprite icon = Kit.Icon(tile, new Rect((width - IconSize) / 2f, 6f, IconSize, IconSize), Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset));
            Label amount = Kit.Raw(tile, new Rect(8f, 74f, width - 16f, 34f), "", Look.Amount with { Size = 28f }, TextAlign.Centre);
            Kit.Raw(tile, new Rect(8f, 108f, width - 16f, 24f), Util.GetAssetString(asset), Look.Hint, TextAlign.Centre);
            gains.Add((icon, amount));
        }
    }
}

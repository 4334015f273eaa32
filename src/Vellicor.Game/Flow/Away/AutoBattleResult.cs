using System.Numerics;
using Roveru77;

namespace Vellicor.Game;

/// <summary>Shows what the heroes earned while the player was away. It has been sent by mail and to the storage already.</summary>
public sealed class AutoBattleResult : Component, iShow<int>
{
    const int MailDays = 7, Columns = 8, DaySeconds = 86_400, LeastMinutes = 10, SavesOneIn = 4;
    const float BarHeight = 20f, NameWidth = 210f, CellSize = 64f, CellPitch = 72f;

    /// <summary>A unit of each comes in so many seconds.</summary>
    static readonly (int Seconds, Func<ItemData, ItemInfo> Draw)[] resources =
    [
        (1_170, items => items.GetRandomMine()),
        (990, items => items.GetRandomLumber()),
        (810, items => items.GetRandomFlower()),
    ];

    readonly List<ProgressBar> progress = [];
    StatRow time = null!, gold = null!, points = null!, silver = null!;    // bound by Build
    ListPanel grid = null!;
    KitButton buttonFrame = null!;

    [Window(eMessageBoxType.AutoBattleResult, HidesAssets = true)]
    public static SceneObject Build() => Kit.Window<AutoBattleResult>("자동 전투 보상", (window, body) =>
    {
        body.Text("게임에 접속하지 않으신 동안 자동으로 전투를 한 결과입니다.");
        window.AddBars(body);
        window.time = body.Stat("총 시간");
        window.gold = AddAsset(body, eAssetType.Gold);
        window.points = AddAsset(body, eAssetType.RebirthPoint);
        window.silver = AddAsset(body, eAssetType.Silver);
        Kit.Text(body.Object, body.Take(28f), "월드맵 자원(* 창고에 보관)", Look.Hint, TextAlign.Centre);
        window.grid = Kit.List(body.Object, body.Take(3f * CellPitch + 8f), new Vector2(CellPitch), Columns);
        body.MainButton("메일로 받기", window.OnClick_Get, button => window.buttonFrame = button);
    }, WindowSize.Tall, hasClose: false);

    public void Show(int diffMin)
    {
        GameManager.Instance.SetPause(ePauseReason.Window, pause: true);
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
        time.Value.Text = (away.Total / 60).ToNumberFormat() + Locale.Text("분");
        gold.Value.Text = goldAmount.ToNumberFormat();
        points.Value.Text = pointAmount.ToNumberFormat();
        silver.Value.Text = silverAmount.ToAbbFormat();
        SendMail(player, Reward.Asset(eAssetType.Gold, goldAmount), Reward.Asset(eAssetType.RebirthPoint, pointAmount), Reward.Asset(eAssetType.Silver, silverAmount));
        AddItem(away.Total);
    }

    public void OnClick_Get()
    {
        buttonFrame.IsEnabled = false;
        SoundManager.PlayButtonClick();
        if (World.LooksChance.Range(0, SavesOneIn) == 0)
            DataManager.Instance.ForceSaveData(passCheckPause: true, needToShowResult: false, forceSaveToServer: false);
        MessageBoxManager.Instance.CloseMessageBox(eMessageBoxResult.Confirm);
    }

    static void SendMail(UserData player, params AssetInfoClass[] assets) =>
        player.AddMail(new MailInfo { title = "자동 전투 보상", assetList = [.. assets.Where(asset => asset.amount > 0)] }, MailDays);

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
        Kit.Raw(body.Object, scale, LeastMinutes + Locale.Text("분"), Look.Hint with { Size = 16f });
        Kit.Raw(body.Object, scale, TimeAway.Most / DaySeconds + Locale.Text("일"), Look.Hint with { Size = 16f }, TextAlign.Right);
    }

    static StatRow AddAsset(Body body, eAssetType asset)
    {
        StatRow row = body.Stat("");
        row.Name.Text = Util.GetAssetString(asset);
        return row;
    }
}

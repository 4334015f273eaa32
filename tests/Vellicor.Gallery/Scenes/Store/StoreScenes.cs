using Vellicor.Testing;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Gallery;

/// <summary>The store's tabs, and what opens when something is bought.</summary>
static class StoreScenes
{
    static StoreInfo Offer(eStoreItemID id) => DataManager.Instance.userData.storeData.GetStoreInfo(id)!;

    static void Show(eStoreType tab)
    {
        StartWithCoins();
        DataManager.Instance.userData.userSaveData.realMaxStageLevel = 12_000;
        EventGift.Instance.GetGiftInfo().lastGetDate = Util.Now();
        StoreUI.Open(tab);
    }

    static void StartWithCoins()
    {
        Play.Start();
        World.Current.SetService<IWeb>(new Purse());
    }

    /// <summary>Nobody but the one who counts the player's coins.</summary>
    sealed class Purse : IWeb
    {
        readonly NoServer nobody = new();

        public WebCall Get(Uri address)
        {
            if (!address.AbsolutePath.EndsWith("/Coins.htm", StringComparison.Ordinal))
                return nobody.Get(address);
            var call = new WebCall();
            call.Complete(error: null, "1240");
            return call;
        }

        public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key) => nobody.Post(address, form, key);
    }

    [Scene("store, free")]
    static void Free(SceneObject canvas)
    {
        Play.Start();
        Offer(eStoreItemID.FreeCoin).useTime = Util.GetAddTime(-600);
        StoreUI.Open(eStoreType.FreeShop);
    }

    [Scene("store, gold")]
    static void Gold(SceneObject canvas) => Show(eStoreType.GoldShop);

    [Scene("store, honour")]
    static void Honour(SceneObject canvas) => Show(eStoreType.HonorShop);

    [Scene("store, jewels")]
    static void Jewels(SceneObject canvas) => Show(eStoreType.JewelShop);

    [Scene("store, money")]
    static void Money(SceneObject canvas) => Show(eStoreType.CashShop);

    [Scene("store, money, running package")]
    static void Package(SceneObject canvas)
    {
        Show(eStoreType.CashShop);
        DataManager.Instance.userData.userSaveData.liteDailyJewelPackageFinishTime = Util.GetAddDayTime(12);
        EventGift.Instance.GetGiftInfo().lastPurchaseDate = Util.GetAddDayTime(-3);
    }

    [Scene("store, money, further down")]
    static void MoreMoney(SceneObject canvas)
    {
        Offers(canvas, 760f);
        Offer(eStoreItemID.CashToJewel1).purchaseCount = 1;
    }

    [Scene("store, money, jewels")]
    static void MoneyForJewels(SceneObject canvas)
    {
        Offers(canvas, 9000f);
        Offer(eStoreItemID.CashToJewel4).purchaseCount = 1;
        for (int i = 0; i < 2; i++)
            Offer(eStoreItemID.CashToJewel5).DoPurchase();
    }

    [Scene("store, question")]
    static void Question(SceneObject canvas)
    {
        Show(eStoreType.JewelShop);
        MessageBoxManager.Instance.Show(null, Kind.PurchaseConfirm, Offer(eStoreItemID.RandomWeaponAS2));
    }

    [Scene("store, question about money")]
    static void MoneyQuestion(SceneObject canvas)
    {
        Show(eStoreType.CashShop);
        MessageBoxManager.Instance.Show(null, Kind.PurchaseConfirm, Offer(eStoreItemID.CashToJewel4));
    }

    [Scene("store, open box")]
    static void Box(SceneObject canvas)
    {
        Show(eStoreType.JewelShop);
        MessageBoxManager.Instance.Show(null, Kind.RandomBoxOpen, RandomBoxes.DrawItems(Offer(eStoreItemID.RandomBoxSWeapon30))[0]);
    }

    [Scene("store, open box of materials")]
    static void MaterialBox(SceneObject canvas)
    {
        Show(eStoreType.CashShop);
        MessageBoxManager.Instance.Show(null, Kind.RandomMaterialBoxOpen, RandomBoxes.DrawItems(Offer(eStoreItemID.RandomMaterialBoxC)));
    }

    [Scene("store, odds of weapons")]
    static void Odds(SceneObject canvas) => ShowOdds(eStoreItemID.RandomBoxSWeapon30);

    [Scene("store, odds of jewellery")]
    static void OddsOfOne(SceneObject canvas) => ShowOdds(eStoreItemID.RandomBoxSAccessory30);

    [Scene("store, odds of scrolls")]
    static void OddsOfScrolls(SceneObject canvas) => ShowOdds(eStoreItemID.RandomScrollBox);

    [Scene("market")]
    static void Market(SceneObject canvas)
    {
        StartWithCoins();
        MessageBoxManager.Instance.Show(null, Kind.SpecialMarket);
    }

    [Scene("gift, event")]
    static void Gift(SceneObject canvas)
    {
        Play.Start();
        MessageBoxManager.Instance.Show(null, Kind.GetEventGift, EventGiftDraw.Make() with { Offer = Offer(eStoreItemID.CashToJewel4) });
    }

    [Scene("gift, hourly")]
    static void HourlyGift(SceneObject canvas)
    {
        Play.Start();
        MessageBoxManager.Instance.Show(null, Kind.RandomAD, RandomADManager.GetGift("2026-01-05 09:00:00"));
    }

    [Scene("gift, attendance")]
    static void Attendance(SceneObject canvas)
    {
        Play.Start();
        AttendanceReward.Instance.OnResult(eServerAPIType.CheckAttendance, eServerResult.OK,
            new CheckAttendanceResult { canGetReward = true, attendanceCount = 4 });
    }

    [Scene("gifts that are ready")]
    static void ReadyGifts(SceneObject canvas)
    {
        Play.Start();
        EventGift.Instance.OnResult(eServerAPIType.RequestLastGetGiftDate, eServerResult.OK, new LastGetGiftDate { lastGetDate = Util.GetAddTime(-4 * 3600) });
        RandomADManager.Instance.OnResult(eServerAPIType.GetADLastRequestDate, eServerResult.OK, new RandomADInfoClass { date = Util.GetAddTime(-3300) });
        AttendanceUI.Instance.Show();
    }

    [Scene("review")]
    static void Review(SceneObject canvas)
    {
        Play.Start();
        MessageBoxManager.Instance.Show(null, Kind.Review);
    }

    [Scene("sale")]
    static void Sale(SceneObject canvas)
    {
        Play.Start();
        MessageBoxManager.Instance.Show(null, Kind.Banner);
    }

    static void Offers(SceneObject canvas, float offset)
    {
        Money(canvas);
        foreach (ScrollPanel list in StoreUI.Instance.Object.GetComponentsInChildren<ScrollPanel>().Where(list => list.Object.IsActive))
            list.JumpTo(offset);
    }

    static void ShowOdds(eStoreItemID box)
    {
        Show(eStoreType.CashShop);
        StoreCashItem.ShowPossibleContents(Offer(box));
    }
}

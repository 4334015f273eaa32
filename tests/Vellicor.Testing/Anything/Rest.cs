using Roveru77;
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Testing;

/// <summary>Goes home from wherever the game is, and sees whether all is well there.</summary>
static class Rest
{
    const int MostBacks = 60;
    const float BackPace = 0.7f, LongestBattle = 400f, Clear = 0.02f;

    static MessageBoxManager Windows => MessageBoxManager.Instance;
    static GameManager Game => GameManager.Instance;

    public static void Take(Hand hand)
    {
        hand.Calm();
        try
        {
            Look(hand);
        }
        catch (Trouble) when (hand.Play.IsClosed)    // as it was told before
        {
            Look(hand);
        }
    }

    static void Look(Hand hand)
    {
        GoHome(hand);
        LookForDarkness(hand.World);
        OpenTabs(hand);
        CountAmounts();
        FetchPurchases(hand);
        GoHome(hand);
        WinStage(hand);
    }

    static bool AsksToQuit => Windows.IsShowMessageBox(eMessageBoxType.SimpleConfirm)
        && Windows.GetCurrentMessageBoxObject()!.GetBelow<Label>().Any(label => label.Text == Locale.Text("게임을 종료할까요?"));

    /// <summary>At home the back key asks whether to end the game. A battle asks before it is given up.</summary>
    static void GoHome(Hand hand)
    {
        for (int i = 0; i < MostBacks; i++)
        {
            if (hand.Play.IsClosed)
                hand.StartAgain(hours: 0f);
            bool isBattle = Game.GetCurrentGameType() != eGameType.Stage, isHome = AsksToQuit && !isBattle;
            if (SystemPopupManager.IsShow())
                TouchLast(hand, CanvasLayer.Get(eCanvasLayer.SystemPopups));
            else if (isBattle && Windows.IsShowMessageBox(eMessageBoxType.SimpleConfirm))
                TouchLast(hand, Windows.GetCurrentMessageBoxObject()!);
            else
            {
                hand.Log?.Invoke("back");
                hand.World.PressBack();
            }
            hand.Step(BackPace);
            if (isHome && !Windows.IsActiveMessageBox())
                return;
        }
        throw new Trouble($"There is no way home from {Windows.GetCurrentMessageBoxType()} in {Game.GetCurrentGameType()}, {MainMenu.Instance.GetCurrentMenu()}.");
    }

    static void TouchLast(Hand hand, SceneObject window)
    {
        if (window.GetBelow<Button>().LastOrDefault(button => button.Object.IsActive) is { } button)
            hand.Do(new(eDeed.Touch, Scenery.PathOf(button.Object)));
    }

    static void OpenTabs(Hand hand)
    {
        SceneObject[] tabs = [.. MainMenu.Instance.Object.Children.Where(tab => tab.Get<Button>() is not null)];
        for (int i = 0; i < tabs.Length; i++)
        {
            hand.Do(new(eDeed.Touch, Scenery.PathOf(tabs[i])));
            if (Windows.IsActiveMessageBox())    // came by itself
                GoHome(hand);
            hand.Do(new(eDeed.Touch, Scenery.PathOf(tabs[i])));
            if (MainMenu.Instance.GetCurrentMenu() != (eMainManu)i)
                throw new Trouble($"The tab {(eMainManu)i} doesn't open.");
            hand.Step(1f);
            if (hand.World.Root.GetBelow<KitButton>().FirstOrDefault(button => button.IsLocked && button.Object.IsActive) is { } locked)
                throw new Trouble($"{Scenery.PathOf(locked.Object)} stays locked.");
        }
    }

    static void LookForDarkness(World world)
    {
        if (world.Typing is not null)
            throw new Trouble("Letters go to a field that nobody sees.");
        for (eCanvasLayer layer = eCanvasLayer.Guide; layer <= eCanvasLayer.PowerSaving; layer++)
            foreach (Sprite picture in CanvasLayer.Get(layer).GetBelow<Sprite>())
                if (picture.Object.IsActive && picture.Width >= Canvas.Width && picture.Height >= Canvas.Height / 3f && Strength(picture) > Clear)
                    throw new Trouble($"{Scenery.PathOf(picture.Object)} lies over the screen.");
    }

    static float Strength(Graphic picture)
    {
        float strength = picture.Color.A;
        for (SceneObject? above = picture.Object.Parent; above is not null; above = above.Parent)
            if (above.Get<Panel>() is { } panel)
                strength *= panel.Alpha;
        return strength;
    }

    static void CountAmounts()
    {
        foreach (eAssetType asset in Enum.GetValues<eAssetType>())
            if (DataManager.Instance.GetAssetAmount(asset) < 0)
                throw new Trouble($"{asset} is below zero.");
        if (InventoryManager.Instance.GetItemDataList().Concat(StorageManager.Instance.GetItemDataList()).FirstOrDefault(item => item.count < 1) is { } item)
            throw new Trouble($"There are {item.count} of {item.itemID}.");
    }

    /// <summary>What was paid with coins comes by itself.</summary>
    static void FetchPurchases(Hand hand)
    {
        for (float waited = 0f; hand.Play.Ask<RestorePurchaseClass>(eServerAPIType.RequestRestorePurchase).restorePurchaseList is { Length: > 0 } open; waited += 5f)
        {
            if (waited > 60f)
                throw new Trouble($"{open[0].productID} was paid with coins, and never comes.");
            hand.Step(5f);
        }
    }

    static void WinStage(Hand hand)
    {
        if (UIManager.Instance.IsPause())
            UIManager.Instance.SetPause(false);
        int stage = Game.GetCurrentStage();
        for (float waited = 0f; waited < LongestBattle; waited += 1f)
        {
            hand.Step(1f);
            if (hand.Play.IsClosed || Windows.IsActiveMessageBox() || GuideManager.Instance.IsShow())
                GoHome(hand);
            int now = Game.GetCurrentStage();
            if (now > stage)
                return;
            stage = now;
        }
        throw new Trouble("The ladder stands still.");
    }
}

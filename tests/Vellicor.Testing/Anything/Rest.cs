/*
 * Works as a check in the middle of a wander: Take makes server and window well, then Look goes
 * through its tests in order, and the first that fails throws Trouble. GoHome is the base of the
 * others, which call it again whenever something has come up over the ladder. Touches go back
 * through Hand.Do, so they are noted and checked like the player's own. Every wait is counted in
 * game time and has an end, after which it counts as a fault.
 */
using System.Numerics;
using Roveru77;
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Testing;

/// <summary>Goes home from wherever the game is, and looks whether all is well there.</summary>
static class Rest
{
    /// <summary>
    /// Rounds of GoHome, each of which lets at least Pace seconds pass: some 70 seconds of game
    /// time before it gives up.
    /// </summary>
    const int MostTries = 100;
    const float Pace = 0.7f, LongestWait = 60f, LongestClimb = 400f, Clear = 0.02f;

    static MessageBoxManager Windows => MessageBoxManager.Instance;
    static GameManager Game => GameManager.Instance;

    /// <summary>
    /// Trouble in a game that has closed gets one second try, in which GoHome starts the game again
    /// first. Trouble in the second try, or in a game still open, goes on to the caller.
    /// </summary>
    public static void Take(Hand hand)
    {
        hand.Calm();
        try
        {
            Look(hand);
        }
        catch (Trouble) when (hand.Play.IsClosed)    // it was told to close before
        {
            Look(hand);
        }
    }

    static void Look(Hand hand)
    {
        GoHome(hand);
        LookForDarkness();
        if (hand.World.FocusedField is not null)
            throw new Trouble("Letters go to a field that nobody sees.");
        OpenTabs(hand);
        CountAmounts();
        Belongings.Look();
        FetchPurchases(hand);
        // Windows may have come up while the purchases were awaited, and the stage is to be read
        // on the ladder.
        GoHome(hand);
        WinStage(hand);
    }

    static bool AsksToQuit => Scenery.IsAsked("게임을 종료할까요?");

    /// <summary>At home the back key asks whether to end the game. A battle asks before it is given up.</summary>
    static void GoHome(Hand hand)
    {
        for (int i = 0; i < MostTries; i++)
        {
            if (hand.Play.IsClosed)
                hand.StartAgain(hours: 0f);
            // Taken before the key is pressed, because the press is to remove the question. From
            // the bare ladder it takes two rounds: the first press brings the question up, the
            // second takes it away, and only then does IsAtHome count.
            bool isBattle = Game.GetCurrentGameType() != eGameType.Stage, isHome = GameManager.allInited && AsksToQuit && !isBattle;
            // The order matters: a popup of the system is answered before anything below it, and a
            // battle's question needs its last button, since the back key wouldn't give the battle
            // up.
            if (SystemPopupManager.IsShow())
                Touch(hand, ButtonsOf(CanvasLayer.Get(eCanvasLayer.SystemPopups)).LastOrDefault());
            else if (isBattle && Windows.IsShowMessageBox(eMessageBoxType.SimpleConfirm))
                Touch(hand, ButtonsOf(Windows.GetCurrentMessageBoxObject()!).Last());
            else if (GameManager.inited || Windows.IsActiveMessageBox())
                hand.World.PressBack();
            else
                FindStart(hand, goesStraight: i > MostTries / 2);
            hand.Step(Pace);
            if (isHome && Hand.IsAtHome)
                return;
        }
        throw new Trouble($"There is no way home from {Windows.GetCurrentMessageBoxType()} in {(GameManager.allInited ? $"{Game.GetCurrentGameType()}, {MainMenu.Instance.GetCurrentMenu()}" : "the start")}.");
    }

    /// <summary>The title starts with a touch. When it shows lists or a failure, one of its buttons leads on.</summary>
    /// <param name="goesStraight">Passes by the lists that lead off the title: who always looks into them finds no way home.</param>
    static void FindStart(Hand hand, bool goesStraight)
    {
        RandomSource chance = hand.World.VisualRandom;
        Button[] buttons = ButtonsOf(StartManager.Instance.Object);
        // Three times in four the touch goes to the bare title, otherwise to a button. Past the
        // middle of the tries it is always the title, if that can be touched.
        if (StartManager.Instance.CheckBackToMainServer() && (goesStraight || chance.Range(0, 4) != 0))
            hand.Do(new(eDeed.Touch, Y: -0.4f));
        else if (buttons.Length > 0)
            Touch(hand, buttons[chance.Range(0, buttons.Length)]);
    }

    static Button[] ButtonsOf(SceneObject thing) => [.. thing.GetComponentsInChildren<Button>().Where(button => button.Object.IsActive)];

    static void Touch(Hand hand, Button? button)
    {
        // The button is found again by its path, so a touch on one that has gone or lies off the
        // screen does nothing. Callers look at the outcome themselves.
        if (button is not null)
            hand.Do(new(eDeed.Touch, Scenery.PathOf(button.Object)));
    }

    static void OpenTabs(Hand hand)
    {
        // The place of a tab among these buttons has to be its number in eMainManu, against which
        // the open menu is compared below.
        Button[] tabs = [.. MainMenu.Instance.Object.Children.Select(tab => tab.GetComponent<Button>()).OfType<Button>()];
        for (int i = 0; i < tabs.Length; i++)
        {
            do
            {
                if (!Hand.IsAtHome)
                    GoHome(hand);
                Touch(hand, tabs[i]);
            }
            while (!Hand.IsAtHome);    // what comes by itself may have taken the touch
            if (MainMenu.Instance.GetCurrentMenu() != (eMainManu)i)
                throw new Trouble($"The tab {(eMainManu)i} doesn't open.");
            hand.Step(1f);
            WaitForButtons(hand);
        }
    }

    /// <summary>A button is locked as long as the server is asked for what it does.</summary>
    static void WaitForButtons(Hand hand)
    {
        // The search is made anew each round, so another button that locks meanwhile prolongs the
        // same wait. With steps of 0.7 seconds, the 87th look, at about 60.2, is the first to
        // throw.
        for (float waited = 0f; hand.World.Root.GetComponentsInChildren<KitButton>()
            .FirstOrDefault(button => button.IsLocked && button.Object.IsActive) is { } locked; waited += Pace)
        {
            if (waited > LongestWait)
                throw new Trouble($"A button stays locked: {Scenery.PathOf(locked.Object)}.");
            hand.Step(Pace);
        }
    }

    static void LookForDarkness()
    {
        // Only a picture as wide as the canvas and at least a third as high counts as lying over
        // it; smaller ones may stay.
        var screen = new Vector2(Canvas.Width, Canvas.Height / 3f);
        for (eCanvasLayer layer = eCanvasLayer.Guide; layer <= eCanvasLayer.PowerSaving; layer++)
            foreach (Sprite picture in CanvasLayer.Get(layer).GetComponentsInChildren<Sprite>())
                if (picture.Object.IsActive && picture.Width >= screen.X && picture.Height >= screen.Y && StrengthOf(picture) > Clear)
                    throw new Trouble($"{Scenery.PathOf(picture.Object)} lies over the screen.");
    }

    /// <summary>
    /// Fading is multiplied down the tree: a colour of 0.5 under a panel of 0.02 gives 0.01, which
    /// is below Clear and passes as unseen. Things without a panel change nothing.
    /// </summary>
    static float StrengthOf(Graphic picture)
    {
        float strength = picture.Color.A;
        for (SceneObject? above = picture.Object.Parent; above is not null; above = above.Parent)
            strength *= above.GetComponent<Panel>()?.Alpha ?? 1f;
        return strength;
    }

    static void CountAmounts()
    {
        foreach (eAssetType asset in Enum.GetValues<eAssetType>())
            if (DataManager.Instance.GetAssetAmount(asset) < 0)
                throw new Trouble($"{asset} is below zero.");
        // An item that is used up has to leave its list, so a count of zero is a fault here,
        // though an amount may be zero.
        if (InventoryManager.Instance.GetItemDataList().Concat(StorageManager.Instance.GetItemDataList()).FirstOrDefault(item => item.count < 1) is { } item)
            throw new Trouble($"There are {item.count} of {item.itemID}.");
    }

    /// <summary>What was paid with coins comes by itself.</summary>
    static void FetchPurchases(Hand hand)
    {
        // The server is asked afresh in each round; an empty list, or none, ends the wait.
        for (float waited = 0f; hand.Play.Ask<RestorePurchaseClass>(eServerAPIType.RequestRestorePurchase).restorePurchaseList is { Length: > 0 } open; waited += Pace)
        {
            if (waited > LongestWait)
                throw new Trouble($"{open[0].productID} was paid with coins, and never comes.");
            hand.Step(Pace);
        }
    }

    /// <summary>A party that loses falls back to stages that it can win.</summary>
    static void WinStage(Hand hand)
    {
        if (UIManager.Instance.IsPause())    // the player's own, which he sees
            UIManager.Instance.SetPause(false);
        int stage = Game.GetCurrentStage();
        for (float waited = 0f; waited < LongestClimb; waited += 1f)
        {
            hand.Step(1f);
            if (hand.Play.IsClosed || !Hand.IsAtHome)
                GoHome(hand);
            int now = Game.GetCurrentStage();
            if (now > stage)
                return;
            // Compared with the round before, not with the start: from 120 down to 117 and up to
            // 118 is a win. Time spent in GoHome doesn't count towards the limit.
            stage = now;
        }
        throw new Trouble("The ladder stands still.");
    }
}

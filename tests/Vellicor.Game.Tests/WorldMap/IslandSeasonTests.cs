using Roveru77;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>Seasons of islands, played against the server: by the windows' own buttons, over closed nights and restarts.</summary>
public class IslandSeasonTests
{
    static UserData User => DataManager.Instance.userData;
    static GameManager Game => GameManager.Instance;
    static MessageBoxManager Windows => MessageBoxManager.Instance;
    static (int Free, int Bought) Tickets => (User.userSaveData.islandTicket, User.userSaveData.islandTicketPurchase);

    static T Window<T>() where T : Component => Windows.GetCurrentMessageBoxObject()!.Need<T>();

    [Fact]
    public void A_player_joins_holds_loses_leaves_and_comes_back()
    {
        Headless play = Veteran.Start(stage: 1284, strength: 1000);
        play.StepUntil(() => Tickets.Free > 0, seconds: 70f);    // the server brings the day's
        Join(play);
        Assert.True(User.IsParticipantIslandNow());
        int tickets = Tickets.Free;

        // A free place is fought for against monsters; the first brings a shield.
        WorldMapIsland.Instance.OnClick_Island(2);
        play.Step(1f);
        Window<WorldMapIslandInformation>().OnClick_FightWithMonster();
        Win(play);
        Assert.Equal((true, 2, tickets - 1), (User.islandData.HasMyIsland(), User.islandData.GetMyIslandInfo().islandLevel, Tickets.Free));
        Assert.Equal(12 * 3600, Util.GetDiffSec(User.userSaveData.islandShieldTime, Util.Now()), tolerance: 60);

        // Five and a half hours away: five boxes, and the shield has held.
        play = Again(play, hours: 5.5f);
        Assert.Equal((true, 5), (User.islandData.HasMyIsland(), User.islandStorageData.GetMyStorageList().Count));

        // Three days without a shield: boxes until it was lost, and no more than fit in.
        play = Again(play, hours: 72f);
        MyIslandInfoClass own = User.islandData.GetMyIslandInfo();
        Assert.Equal(User.GetIslandStorageMaxRowCount(), User.islandStorageData.GetMyStorageList().Count);
        Assert.Equal(own.finishedDominationTime.Length == 0, own.hasDomination);

        // Against somebody who holds a place.
        tickets = Tickets.Free;
        WorldMapIsland.Instance.OnClick_Island(1);
        play.Step(1f);
        Windows.GetCurrentMessageBoxObject()!.GetBelow<TabControl>().First().SetActiveTab(1, setActive: true, fireChangedTabEvent: true);
        SceneObject holder = Windows.GetCurrentMessageBoxObject()!.GetBelow<PersonRow>()
            .SelectMany(row => row.Object.GetBelow<KitButton>()).First(button => button.Caption?.Text == Locale.Text("전투")).Object;
        holder.Need<Button>().Clicked!();
        Win(play);
        Assert.Equal((true, 1, tickets - 1), (User.islandData.HasMyIsland(), User.islandData.GetMyIslandInfo().islandLevel, Tickets.Free));

        // Leaving costs a ticket and the island.
        int cancels = User.GetTotalIslandTicketCount(eIslandTicketType.Participant);
        WorldMapIsland.Instance.CancelParticipant();
        Window<NeedIslandParticipantTicket>().OnClick_OK();
        play.Step(1f);
        Assert.Equal((false, false, cancels - 1), (User.IsParticipantIslandNow(), User.islandData.HasMyIsland(), User.GetTotalIslandTicketCount(eIslandTicketType.Participant)));

        // The next season begins without the player, who can join it.
        int season = User.islandData.GetCurrentSeason();
        play = Again(play, hours: 168f);
        Assert.Equal((season + 1, false), (User.islandData.GetCurrentSeason(), User.IsParticipantIslandNow()));
        Join(play);
        Assert.True(User.IsParticipantIslandNow());
        play.Dispose();
    }

    static void Join(Headless play)
    {
        if (User.userCharacterData.GetAllocatedCharacterList(Formation.Island).Count == 0)
            foreach ((int place, UserCharacterInfo hero) in User.userCharacterData.GetCharacterList().Where(hero => !hero.purchased).Take(4).Index())
                (hero.purchased, hero.reinforceLevel, hero.islandPosition) = (true, 1000, (eUnitPosition)(place + 1));
        WorldMapIsland.Instance.OnClick_Participant();
        Window<IslandBattleFormation>().OnClick_Apply();
        play.Step(1f);
    }

    static void Win(Headless play)
    {
        play.StepUntil(() => Game.Kind.Has(eBattleTrait.Island) && UnitManager.Instance.GetEnemyList().Count > 0 && UnitManager.Instance.IsAllReadyToBattle(), seconds: 12f);
        play.StepUntil(() =>
        {
            foreach (Unit unit in UnitManager.Instance.GetEnemyList().ToList())
                unit.ProcessDieImmediately();    // some rise once more
            return Game.IsFinishedBattle();
        }, seconds: 12f);
        play.StepUntil(() => Windows.IsShowMessageBox(eMessageBoxType.SimpleOK), seconds: 12f);
        play.Step(6f);
        Assert.True(Game.Kind.Has(eBattleTrait.Island), "The banner left before the outcome was read.");
        Windows.CloseAll();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 12f);
        play.Step(2f);
    }

    static Headless Again(Headless play, float hours)
    {
        play.CloseWindow();
        play = play.StartAgain(hours);
        play.TouchToStart();
        play.Step(61f);    // the server tells the tickets of the day
        Windows.CloseAll();
        return play;
    }
}

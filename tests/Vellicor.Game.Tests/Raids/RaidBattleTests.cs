using System.Numerics;
using Vellicor.Testing;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>A raid from the choice of heroes to the ladder.</summary>
public class RaidBattleTests
{
    const int Everybody = 100;

    static DataManager Data => DataManager.Instance;
    static GameManager Game => GameManager.Instance;
    static UnitManager Units => UnitManager.Instance;
    static DungeonInfo Entry => Data.userData.dungeonData.GetRaidList()[0];
    static MessageBoxManager Windows => MessageBoxManager.Instance;

    /// <summary>The player looks at the raid's levels.</summary>
    static Headless Prepare(int heroes, int heroLevel, int raidLevel)
    {
        Headless play = Headless.NewGame(seed: 11);
        play.TouchToStart();
        play.PlayUntil(() => Windows.IsShowMessageBox(eMessageBoxType.AttendanceReward), seconds: 5f);
        Windows.CloseMessageBox(eMessageBoxResult.Close);
        MissionManager.Instance.PassAllMission();
        foreach (UserCharacterInfo hero in Data.userData.userCharacterData.GetCharacterList().Take(heroes))
        {
            hero.purchased = true;
            hero.SetLevel(heroLevel);
        }
        Entry.maxClearLevel = raidLevel;
        Data.UpdateAsset(DungeonTicket, 5);
        MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: false);
        PvPUI.Instance.ShowSelectDungeonLevel(Entry);
        return play;
    }

    static Headless Begin(int heroes, int heroLevel, int raidLevel)
    {
        Headless play = Prepare(heroes, heroLevel, raidLevel);
        Choose(raidLevel);
        return play;
    }

    static void Choose(int raidLevel)
    {
        (Raid.Instance.dungeon, Raid.Instance.level) = (Entry, raidLevel);
        Raid.Instance.StartRaid();
    }

    static void Enter(Headless play)
    {
        foreach (RaidBattleSelectHeroItem row in Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<RaidBattleSelectHeroItem>())
            row.IsSelected = true;
        play.Step(0.6f);    // nobody touches a window before it can be seen
        Click(play, "전투 시작");
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Raid && !Game.IsPause() && Units.GetEnemyList().Count == 1, seconds: 5f);
        play.Step(2.1f);    // until the screen is clear
    }

    static void Click(Headless play, string caption)
    {
        KitButton button = Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<KitButton>().Single(button => button.Caption?.Text == Locale.Text(caption));
        play.World.Pointer.Press(button.Object.GetCanvasBounds().Centre);
        play.World.Pointer.Release();
        play.Step(0.05f);
    }

    /// <summary>Whoever steers leads the party round the boss, a few steps at a time.</summary>
    static void Fight(Headless play, bool steers)
    {
        for (int turn = 0; steers && turn < 20 && !DungeonInfoUI.Instance.IsShow(); turn++)
        {
            play.World.HeldDirection = new Vector2(MathF.Cos(turn), MathF.Sin(turn));
            play.Step(0.5f);
            play.World.HeldDirection = Vector2.Zero;
            play.Step(2f);
        }
        play.StepUntil(DungeonInfoUI.Instance.IsShow, seconds: 400f);
    }

    [Theory]
    [InlineData(1, 100_000, 2, 1)]
    [InlineData(1, 100_000, 2, 1, true)]
    [InlineData(40, 100_000_000, 41, 1)]
    [InlineData(150, 1_000_000_000, 151, 1)]
    [InlineData(400, 10, 400, 0)]
    [InlineData(400, 10, 400, 0, true)]
    public void A_raid_costs_two_tickets_and_pays_for_a_win(int level, int heroLevel, int nextLevel, int mails, bool steers = false)
    {
        using Headless play = Begin(heroes: 12, heroLevel, level);
        long tickets = Data.GetAssetAmount(DungeonTicket);
        Enter(play);
        Assert.Equal(tickets - 2, Data.GetAssetAmount(DungeonTicket));
        Fight(play, steers);
        Assert.Equal((nextLevel, mails), (Entry.maxClearLevel, Data.userData.mailData.mailList.Count(mail => mail.title == "레이드 보상")));
        play.Step(0.7f);    // until the banner is open
        SceneObject toast = Toast.Instance.Object.FindChild("toast")!;
        Assert.False(toast.IsActive && toast.GetCanvasBounds().Overlaps(DungeonInfoUI.Instance.Object.FindChild("banner")!.GetCanvasBounds()));
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 8f);
        Assert.False(Raid.Instance.IsRaidBattleNow());
        int stage = Game.GetCurrentStage();
        play.PlayUntil(() => Game.GetCurrentStage() != stage, seconds: 300f);
    }

    /// <summary>Whoever reads what a reward is isn't sent home meanwhile. The raid's own exit leads there.</summary>
    [Fact]
    public void A_touched_reward_keeps_the_result_until_the_player_leaves()
    {
        using Headless play = Begin(heroes: 12, heroLevel: 100_000, raidLevel: 1);
        Enter(play);
        Fight(play, steers: false);
        play.Step(0.7f);    // until the banner is open
        play.World.Pointer.Press(DungeonInfoUI.Instance.Object.GetComponentsInChildren<MailBoxAssetItem>().First().Object.GetCanvasBounds().Centre);
        play.World.Pointer.Release();
        play.Step(8f);
        Assert.True(DungeonInfoUI.Instance.IsShow());
        play.World.Pointer.Press(RaidUI.Instance.Object.GetComponentsInChildren<KitButton>().First(button => button.Icon?.SpriteName == "close").Object.GetCanvasBounds().Centre);
        play.World.Pointer.Release();
        Assert.False(DungeonInfoUI.Instance.IsShow());
    }

    /// <summary>Not only the small switch at its end.</summary>
    [Fact]
    public void A_touch_on_a_hero_s_row_moves_its_switch()
    {
        using Headless play = Begin(heroes: 12, heroLevel: 10, raidLevel: 1);
        play.Step(0.5f);
        RaidBattleSelectHeroItem row = Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<RaidBattleSelectHeroItem>().First();
        foreach (bool isSelected in (bool[])[!row.IsSelected, row.IsSelected])
        {
            play.World.Pointer.Press(row.Object.GetCanvasBounds().Centre);
            play.World.Pointer.Release();
            play.Step(0.6f);
            Assert.Equal(isSelected, row.IsSelected);
        }
    }

    /// <summary>Each time the party comes far too weak, and then twice as strong again until it wins.</summary>
    [Theory, Trait("Length", "Long")]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_level_is_lost_and_won(bool steers)
    {
        using Headless play = Prepare(heroes: 12, heroLevel: 10, raidLevel: 1);
        Data.userData.userCharacterData.GetCharacterList().ForEach(hero => hero.grade = 5);
        int strength = 1;
        foreach (int level in (int[])[3, 5, 8, 13, 20, 40, 80, 150, 300, 600, 1000])
        {
            int losses = 0;
            for (strength /= 16; !Wins(play, level, strength, steers); strength = Math.Max(1, strength * 2))
                Assert.InRange(++losses, 1, 12);
            Assert.NotEqual(0, losses);
        }
    }

    static bool Wins(Headless play, int level, int strength, bool steers)
    {
        foreach (UserCharacterInfo hero in Data.userData.userCharacterData.GetCharacterList())
            hero.reinforceLevel = strength;
        Entry.maxClearLevel = level;
        Data.UpdateAsset(DungeonTicket, 2);
        Choose(level);
        Enter(play);
        Fight(play, steers);
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage && !Game.IsPause(), seconds: 15f);
        return Entry.maxClearLevel > level;
    }

    /// <summary>The second raid begins as the first did, and keeps what the player has chosen.</summary>
    [Fact]
    public void One_raid_follows_another()
    {
        using Headless play = Prepare(heroes: 12, heroLevel: 100_000, raidLevel: 1);
        for (int raid = 1; raid <= 2; raid++)
        {
            Choose(raid);
            Enter(play);
            KitButton control = RaidUI.Instance.Object.GetComponentsInChildren<KitButton>().Single(button => button.Caption?.Text == Locale.Text("모두"));
            Assert.Equal((Raid.Instance.GetHeroList(sort: false).Count, raid == 1), (Units.GetAllyList().Count, control.IsChosen));
            if (raid == 1)
                control.Button.Click();
            Assert.Equal(eRaidControlType.Single, Raid.Instance.GetCurrentRaidControlType());
            play.StepUntil(DungeonInfoUI.Instance.IsShow, seconds: 400f);
            play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage && !Game.IsPause(), seconds: 15f);
        }
        Assert.Equal((3, 2), (Entry.maxClearLevel, Data.userData.mailData.mailList.Count(mail => mail.title == "레이드 보상")));
    }

    /// <summary>A level that was beaten before pays at once; the battle on the ladder goes on.</summary>
    [Fact]
    public void A_beaten_level_is_swept()
    {
        const int neededStage = 1000;
        using Headless play = Prepare(heroes: 4, heroLevel: 10, raidLevel: 10);
        Data.userData.userSaveData.realMaxStageLevel = neededStage;
        long tickets = Data.GetAssetAmount(DungeonTicket);
        play.World.Root.GetComponentsInChildren<SelectDungeonLevelItem>().ElementAt(1).EnterButton.Button.Button.Click();
        play.Step(1f);
        Assert.Equal((tickets - 2, 10, eGameType.Stage), (Data.GetAssetAmount(DungeonTicket), Entry.maxClearLevel, Game.GetCurrentGameType()));
        Assert.Single(Data.userData.mailData.mailList, mail => mail.title == "레이드 보상");
    }

    /// <summary>Whoever goes on at once doesn't find the gains of the swept level before the boss.</summary>
    [Fact]
    public void A_swept_level_hides_nothing_of_the_next_battle()
    {
        using Headless play = Prepare(heroes: 4, heroLevel: 100_000, raidLevel: 10);
        Data.userData.userSaveData.realMaxStageLevel = 1000;
        PriceButton[] levels = [.. play.World.Root.GetComponentsInChildren<SelectDungeonLevelItem>().Select(level => level.EnterButton)];
        levels[1].Button.Button.Click();
        play.Step(1f);
        Assert.True(DungeonInfoUI.Instance.IsShow());
        Rect enter = levels[0].Object.GetCanvasBounds();
        play.World.Pointer.Press(new Vector2(enter.Right - 20f, enter.Centre.Y));    // as far as the banner leaves it free
        play.World.Pointer.Release();
        play.Step(0.1f);
        Enter(play);
        Assert.False(DungeonInfoUI.Instance.IsShow());
    }

    [Fact]
    public void Nobody_chosen_costs_nothing()
    {
        using Headless play = Begin(heroes: 4, heroLevel: 10, raidLevel: 1);
        long tickets = Data.GetAssetAmount(DungeonTicket);
        foreach (RaidBattleSelectHeroItem row in Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<RaidBattleSelectHeroItem>())
            row.IsSelected = false;
        Click(play, "전투 시작");
        play.Step(1f);
        Assert.Equal((tickets, eGameType.Stage, true),
            (Data.GetAssetAmount(DungeonTicket), Game.GetCurrentGameType(), Windows.IsShowMessageBox(eMessageBoxType.RaidBattleSelectHero)));
    }

    [Fact]
    public void The_choice_of_heroes_reaches_no_other_account()
    {
        using Headless play = Begin(heroes: 4, heroLevel: 10, raidLevel: 1);
        foreach (RaidBattleSelectHeroItem row in Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<RaidBattleSelectHeroItem>().Skip(1))
            row.IsSelected = false;
        Click(play, "전투 시작");
        List<UserCharacterInfo> heroes = Data.userData.userCharacterData.GetCharacterList();
        Assert.Single(heroes, hero => hero.IsSelectedRaidHero());
        Data.userData.userSaveData.no++;    // it plays on this machine, too
        Assert.DoesNotContain(heroes, hero => hero.IsSelectedRaidHero());
    }

    /// <summary>The whole party marches up and left, and stands in order once the keys are let go.</summary>
    [Fact]
    public void Everybody_follows_the_player()
    {
        using Headless play = Begin(heroes: 12, heroLevel: 1_000_000, raidLevel: 40);
        Enter(play);
        Unit leader = Units.GetRaidLeader()!;
        Vector2 before = leader.GetCurPos();
        play.World.HeldDirection = new Vector2(-1f, 1f);
        play.Step(2f);
        Vector2 way = leader.GetCurPos() - before;
        Assert.True(way.X < -2f && way.Y > 2f, $"{way}");
        Assert.All(Units.GetAllyList().Where(unit => unit.IsAlive()), unit => Assert.InRange(Vector2.Distance(unit.GetCurPos(), leader.GetCurPos()), 0f, 9f));
        play.World.HeldDirection = Vector2.Zero;
        play.Step(0.05f);
        Assert.NotEqual(eUnitState.MOVE, leader.unitState);
        const float roomForOthers = 1.5f;
        play.StepUntil(Units.AllHeroesReached, seconds: 4f);
        Assert.All(Units.GetAllyList().Where(unit => unit.IsAlive() && unit != leader), unit =>
        {
            Vector2 place = Units.GetRaidUnitOffsetPos(unit);
            Assert.InRange(Vector2.Distance(unit.GetCurPos() - leader.GetCurPos(), leader.IsFlip() ? place with { X = -place.X } : place), 0f, roomForOthers);
        });
    }

    [Theory]
    [InlineData(-1f)]
    [InlineData(1f)]
    public void The_leader_looks_where_it_goes_and_the_party_gathers_behind_it(float direction)
    {
        using Headless play = Begin(heroes: 12, heroLevel: 1_000_000, raidLevel: 40);
        Enter(play);
        Unit leader = Units.GetRaidLeader()!;
        play.World.HeldDirection = new Vector2(direction, 1f);
        play.Step(1f);
        play.World.HeldDirection = Vector2.UnitY;    // straight on, it doesn't turn
        play.Step(0.5f);
        Assert.Equal(direction < 0f, leader.IsFlip());
        Assert.Equal([leader], Units.GetAllyList().Where(unit => unit.GetSelectRingColor() != Color.Clear));
        play.World.HeldDirection = Vector2.Zero;
        play.StepUntil(Units.AllHeroesReached, seconds: 4f);
        float ahead = Units.GetAllyList().Where(unit => unit.IsAlive()).Average(unit => unit.GetCurPos().X - leader.GetCurPos().X) * direction;
        Assert.InRange(ahead, -3f, -1f);
    }

    /// <summary>Whoever leads next obeys as soon as the keys were let go.</summary>
    [Fact]
    public void After_the_leaders_fall_another_hero_follows_the_keys()
    {
        using Headless play = Begin(heroes: 12, heroLevel: 1_000_000, raidLevel: 40);
        Enter(play);
        Unit fallen = Units.GetRaidLeader()!;
        play.World.HeldDirection = new Vector2(-1f, 0f);
        play.Step(0.5f);
        fallen.SetHP(0);
        play.Step(0.1f);
        play.World.HeldDirection = Vector2.Zero;
        play.Step(0.1f);
        Unit leader = Units.GetRaidLeader()!;
        Assert.True(leader != fallen && leader.IsAlive());
        float before = leader.GetCurPos().Y;
        play.World.HeldDirection = new Vector2(0f, 1f);
        play.Step(1f);
        Assert.InRange(leader.GetCurPos().Y, before + 2f, before + 4f);
    }

    /// <summary>A finger leads as keys do, the stick under it shows it, a window ends it, and whoever goes home has lost.</summary>
    [Fact]
    public void A_drag_leads_until_a_window_opens_and_leaving_is_a_defeat()
    {
        using Headless play = Begin(heroes: 12, heroLevel: 3000, raidLevel: 5);
        Enter(play);
        Unit leader = Units.GetRaidLeader()!;
        float before = leader.GetCurPos().Y;
        Sprite knob = RaidUI.Instance.Object.GetComponentsInChildren<Sprite>().Single(sprite => sprite.Object.Parent?.Name == "knob");
        Vector2 rest = knob.Object.GetCanvasBounds().Centre;
        play.World.Pointer.Press(new Vector2(360f, 700f));
        play.World.Pointer.Move(new Vector2(360f, 800f));
        play.Step(1f);
        Assert.Equal(360f, knob.Object.GetCanvasBounds().Centre.X, 0.1f);
        Assert.InRange(knob.Object.GetCanvasBounds().Centre.Y, 710f, 800f);
        Assert.True(leader.IsAlive());
        Assert.InRange(leader.GetCurPos().Y, before - 4f, before - 2f);
        DeviceManager.Instance.CloseActivePopup();
        Assert.True(Windows.IsShowMessageBox(eMessageBoxType.SimpleConfirm));
        play.Step(0.1f);
        Vector2 place = leader.GetCurPos();
        Windows.OnClick_Confirm();
        play.Step(0.5f);
        Assert.Equal(place, leader.GetCurPos());
        play.World.Pointer.Release();
        play.Step(0.1f);
        Assert.Equal(rest, knob.Object.GetCanvasBounds().Centre);
        Assert.True(DungeonInfoUI.Instance.IsShow());
        Camera camera = UIManager.Instance.GetMainCamera();
        (float, Vector2) view = (camera.OrthographicSize, camera.Centre);
        DungeonInfoUI.Instance.DoExit();
        play.Step(0.2f);    // the screen darkens
        Assert.Equal(view, (camera.OrthographicSize, camera.Centre));
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 3f);
        Assert.Equal((5, Vector3.One), (Entry.maxClearLevel, MainMenu.Instance.Object.LocalScale));
    }

    /// <summary>In the thick of the fight everybody has room, and nobody is pushed to and fro.</summary>
    [Theory]
    [InlineData(28, 0.4f)]
    [InlineData(Everybody, 0.25f)]
    public void Nobody_stands_in_another_or_trembles(int party, float room)
    {
        using Headless play = Begin(party, heroLevel: 3000, raidLevel: 5);
        Enter(play);
        play.Step(5f);
        Unit[] heroes = [.. Units.GetAllyList()];
        Vector2[] places = [.. heroes.Select(unit => unit.GetCurPos())], steps = new Vector2[heroes.Length];
        int turns = 0;
        for (int frame = 0; frame < 240; frame++)
        {
            play.Step(1f / 60f);
            for (int i = 0; i < heroes.Length; i++)
            {
                Vector2 step = heroes[i].GetCurPos() - places[i];
                places[i] = heroes[i].GetCurPos();
                if (step == Vector2.Zero)
                    continue;
                turns += Vector2.Dot(step, steps[i]) < 0f ? 1 : 0;
                steps[i] = step;
            }
        }
        Vector2[] standing = [.. heroes.Where(unit => unit.IsAlive()).Select(unit => unit.GetCurPos())];
        Assert.InRange(standing.Length, 10, heroes.Length);
        Assert.InRange(turns, 0, 2 * heroes.Length);    // whoever trembles turns two hundred times
        Assert.All(standing, place => Assert.InRange(standing.Where(other => other != place).Min(other => Vector2.Distance(other, place)), room, 9f));
    }
}

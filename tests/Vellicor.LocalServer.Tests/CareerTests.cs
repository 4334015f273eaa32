/*
 * Checks, mostly through requests to a running local server, that the other people in the game
 * suit the player: their strength stays within bands around the player's, drops after losses,
 * holds from day to day, and reads the same whichever request shows a person. Each test starts an
 * AtHome into the home field, and the helpers send their requests through it, so they work only
 * inside that block. A test saves a team with Grow, moves the clock by hand, asks for people and
 * measures them with AtHome.StrengthOf, the measure that Grow returns too. One test sends no
 * request of its own and checks TeamProgress directly.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>How strong the others are at every moment of a player's life.</summary>
public class CareerTests(ITestOutputHelper output)
{
    /// <param name="Power">Of the player's team; a rebirth lowers it.</param>
    sealed record Moment(double Hours, int Record, long Power, string Event = "");

    /// <summary>
    /// Live and the career loop compare against these texts. Rebirth has no case in Live: the row's
    /// lower power is all there is to it, because Grow builds a fresh team up to that power and
    /// keeps the highest record.
    /// </summary>
    const string Founds = "founds a guild", Leaves = "leaves the guild", Joins = "joins a guild", Islands = "goes to the islands", Rebirth = "rebirth";

    /// <summary>The first hour as it was played, then a month's steady growth.</summary>
    static readonly Moment[] career =
    [
        new(0.1,        9,       190),
        new(0.2,       20,     2_100, Founds),
        new(0.5,       36,     2_400, Islands),
        new(5,         36,     1_600, Rebirth),
        new(24,       150,    12_000),
        new(25,       150,     5_000, Rebirth),
        new(24 * 7,  1100,   200_000, Islands),
        new(170,     1100,    40_000, Rebirth),
        new(180,     1200,   150_000, Leaves),
        new(200,     1300,   250_000, Joins),
        new(24 * 30, 6000, 2_000_000),
    ];

    const int Strongest = 20_003_999;
    /// <summary>
    /// Below this record the upper limit for companions widens; from here on it stays put.
    /// </summary>
    const float RecordOfFriends = 200f;

    /// <summary>
    /// Null until a test assigns it. The test framework makes a new instance for each test, so
    /// tests don't share it.
    /// </summary>
    AtHome home = null!;

    [Fact]
    public async Task Others_fit_the_player_at_every_moment()
    {
        await using (home = await AtHome.StartAsync())
        {
            DateTimeOffset start = home.Time.Now;
            // The highest strength so far, that strength as it counts for the islands, and the
            // strongest person's strength at the previous moment, where 0 means there was none
            // yet.
            long best = 0, bestOnIslands = 0, top = 0;
            int season = 0;
            // Collected instead of asserted on the spot, so that one run prints the whole table
            // and reports every misfit.
            List<string> faults = [];
            output.WriteLine("  hours  record     power  opponents    members      guilds       companions   holders");
            foreach (var (hours, record, power, what) in career)
            {
                // Hours count from the start and not from the row before, so the rows must ascend.
                // This also drops the seconds that Fight added.
                home.Time.Now = start.AddHours(hours);
                // What the team really reached by StrengthOf, which is another measure than the
                // power in the row. The bands below relate to this number.
                long own = await home.Grow(record, power);
                best = Math.Max(best, own);
                await Live(what);
                int running = ((IslandAllInfoClass)await home.Get(eServerAPIType.GetIslandInfo)).season;
                // The season is remembered only on joining. While it runs, the basis stays frozen
                // at the strength on joining, even through a rebirth; once another season runs, it
                // follows the best at each moment until the player joins again.
                if (what == Islands || season != running)
                    bestOnIslands = best;
                if (what == Islands)
                    season = running;

                string line = $"{hours,7:0.0} {record,7} {own,9} ";
                // Whoever never loses meets ever stronger ones.
                Tell("opponents", 0.9f * 0.9f, MatchDifficulty.MaxRatio * 1.1f, await Opponents(), own);
                // Kept for the next check, which needs the same members to work out the strength
                // of the player's side.
                long[] members = await Members();
                // Neighbours in strength make a guild; each of them is a little stronger or weaker.
                Tell("members", 0.6f, 1.5f, members, best);
                // Without a guild no battle is requested, and the empty array shows as a dash. The
                // player counts as one of the side: four fighters of 100 each give 400 / 2 = 200.
                Tell("guilds", 0.9f * 0.9f, 0.9f * 1.1f, members.Length == 0 ? [] : [await GuildOpponents()], SideOf([own, .. members]));
                // Records from 60 to 130 % of the player's, at the steepest slope of strength. Beginners have friends who are further.
                float ahead = MathF.Max(1f, RecordOfFriends / record);
                // At record 150, ahead is 200 / 150 = 1.33, so the upper limit is 2.197 * 1.78 =
                // 3.9. From record 200 on it is 2.197. The basis is the best strength, so a
                // rebirth doesn't shift the band.
                Tell("companions", 0.6f * 0.6f * 0.75f, 1.3f * 1.3f * 1.3f * ahead * ahead, await Companions(), best);
                Tell("holders", 0.6f, 1.3f, await Holders(), bestOnIslands);
                output.WriteLine($"{line} {what}");

                // Compared with the previous moment only, so a steady climb may add up to far more
                // than half. From 100, a step to 140 passes and one to 160 is a fault.
                long topNow = await PowerOf(Strongest);
                if (top > 0 && (float)topNow / top is < 0.7f or > 1.5f)
                    faults.Add($"The strongest leapt from {top} to {topNow} after {hours} hours.");
                top = topNow;

                // Adds a column to the line and, if anyone falls outside the band, a fault. It
                // captures line, so the line may be printed only after the last call.
                void Tell(string who, float least, float most, long[] strengths, long against)
                {
                    // Widens the band at both ends: with a least of 0.6, a share of 0.57 passes
                    // and 0.55 doesn't.
                    const float rounding = 0.04f;
                    float[] shares = [.. strengths.Select(strength => (float)strength / against)];
                    // Min and Max throw on an empty array, hence the dash. The fault text below is
                    // not reached then, as Any finds nothing.
                    line += shares.Length == 0 ? "            -" : $" {shares.Min(),5:0.00} -{shares.Max(),5:0.00}";
                    if (shares.Any(share => share < least - rounding || share > most + rounding))
                        faults.Add($"{who} after {hours} hours: {shares.Min():0.00} to {shares.Max():0.00}");
                }
            }
            Assert.Empty(faults);
        }
    }

    [Fact]
    public async Task Whoever_keeps_losing_meets_ever_weaker_people()
    {
        await using (home = await AtHome.StartAsync())
        {
            long own = await home.Grow(record: 60, power: 10_000);
            for (int i = 0; i < 4; i++)
                await Fight(wins: false);
            // The opponent is chosen before this win is sent, so the measured strength reflects
            // the four losses alone.
            Assert.InRange(await Fight(wins: true), own / 3, own / 2);
            for (int i = 0; i < 12; i++)
                await Fight(wins: true);
            // Thirteen wins come before this search: the one measured above and twelve from the
            // loop.
            Assert.InRange(await Fight(wins: true), own * 2 / 3, own);
        }
    }

    /// <summary>Whoever is as strong as the player shows how one gets there. The rows are a player's team after 1, 10, 28 and 90 good days.</summary>
    /// <param name="gear">From C, 0, to S, 3.</param>
    [Theory]
    [InlineData(   82_000,  90, 1.1f, 1.1f)]
    [InlineData(  607_000, 370, 1.1f, 1.9f)]
    [InlineData(1_847_000, 494, 2.0f, 2.1f)]
    [InlineData(6_860_000, 559, 2.2f, 2.3f)]
    public async Task Others_have_grown_as_a_good_player_does(long strength, int level, float stars, float gear)
    {
        // The test asks the server nothing itself, but starting also makes a world current and
        // loads the item data.
        await using (home = await AtHome.StartAsync())
        {
            var player = new UserData();
            // One hero for each job, the first in the list.
            List<UserCharacterInfo> team = [.. player.userCharacterData.GetCharacterList().DistinctBy(hero => hero.GetJob())];
            new TeamProgress(player, team, eUserInfoType.Normal).AdvanceTo(strength);
            // OfType drops empty slots, so the averages below cover only items that are worn.
            ItemInfo[] worn = [.. team.SelectMany(hero => hero.GetCharacterItemList().OfType<ItemInfo>())];
            Assert.InRange((float)Strength.Of(team, eUserInfoType.Normal) / strength, 0.97f, 1.03f);
            // Half is an integer division: for 559 the average may lie between 279 and 1118.
            Assert.InRange(team.Average(hero => hero.level), level / 2, level * 2);
            Assert.InRange(team.Average(hero => hero.grade), stars - 0.5f, stars + 0.5f);
            Assert.InRange(worn.Average(item => (int)item.itemQuality), gear - 0.6f, gear + 0.6f);
            Assert.InRange(worn.Average(item => item.reinforceLevel), 3, 10);
        }
    }

    /// <summary>Each of their heroes keeps what it has, whether the player's team grows as fast as the player climbs or not.</summary>
    [Theory]
    [InlineData(1.25f)]
    [InlineData(1.05f)]
    public async Task Members_only_grow(float growthOfDay)
    {
        await using (home = await AtHome.StartAsync())
        {
            await home.Grow(record: 100, power: 12_000);
            // The last of the list is the least like the player.
            GuildListInfoClass guild = ((GuildListDataClass)await home.Get(eServerAPIType.RequestGuildList, "")).guildList!.Last(guild => !guild.guildManualJoin);
            await home.Get(eServerAPIType.RequestGuildJoin, new RequestGuildJoinClass { guildNo = guild.no }.ToJson());
            // Keyed by member and hero, since two members may have the same hero.
            Dictionary<(int, eUnitID), int[]> known = [];
            // Kept as fractions and cut only when passed on. After 25 days the record is about
            // 9,540, and the power about 3,180,000 or 40,600, depending on the row.
            double record = 100, power = 12_000;
            for (int day = 0; day < 25; day++)
            {
                home.Time.Now += TimeSpan.FromDays(1);
                await home.Grow((int)(record *= 1.2), (long)(power *= growthOfDay));
                foreach (SaveDataClass save in ((GuildArmyInfoClass)await home.Get(eServerAPIType.RequestGuildArmy, "{}")).ally!)
                {
                    var member = new UserData(save);
                    foreach (UserCharacterInfo hero in member.userCharacterData.GetAllocatedCharacterList(0))
                    {
                        // An empty slot counts as -1, so filling it is growth and emptying it a
                        // loss. Values are compared by position, so their order must stay the same
                        // each day.
                        int[] now = [hero.level, hero.reinforceLevel, hero.grade, .. hero.GetCharacterItemList().Select(item => (int?)((ItemInfo?)item)?.itemQuality ?? -1)];
                        // A hero seen for the first time is only noted down. Later, no value may
                        // be below the one last seen.
                        if (known.TryGetValue((member.GetUserNo(), hero.unitID), out int[]? before))
                            Assert.All(now.Zip(before), part => Assert.InRange(part.First, part.Second, int.MaxValue));
                        known[(member.GetUserNo(), hero.unitID)] = now;
                    }
                }
            }
        }
    }

    /// <summary>The player leaps ahead, and the guild's members follow at once.</summary>
    [Fact]
    public async Task A_profile_tells_one_highest_stage()
    {
        await using (home = await AtHome.StartAsync())
        {
            await home.Grow(record: 300, power: 30_000);
            await Live(Joins);
            // The record leaps tenfold while the power stays, so only the record can make the
            // members follow.
            foreach (int record in (int[])[300, 3000])
            {
                await home.Grow(record, power: 30_000);
                // The player is number 1 and is left out.
                int[] members = [.. ((UserGuildInfo)await home.Get(eServerAPIType.RequestGuildInfo, "{}")).guildMemerList!.Select(member => member.userNo).Where(no => no != 1)];
                UserSaveData member = (await Profile(members[0])).userSaveData;
                Assert.Equal(member.realMaxStageLevel, member.GetRating(ePvPType.Max));
            }
        }
    }

    [Fact]
    public async Task A_person_is_the_same_everywhere()
    {
        await using (home = await AtHome.StartAsync())
        {
            await home.Grow(record: 300, power: 30_000);
            await home.Grow(record: 300, power: 3_000);    // after a rebirth all others are too strong for a match
            var opponent = new UserData(((SearchPvPResultClass)await home.Get(eServerAPIType.SearchPvP, "{}")).opponent!);
            UserData profile = await Profile(opponent.GetUserNo());
            Assert.Equal(Seen(opponent), Seen(profile));

            home.Time.Now += TimeSpan.FromDays(3);
            foreach (RankingInfoClass row in ((RankingDataClass)await home.Get(eServerAPIType.RankingList, new RequestRankingClass { pvpType = ePvPType.Season }.ToJson())).rankingList!.Take(3))
            {
                UserData who = await Profile(row.userNo);
                Assert.Equal((row.nickName, row.ranking, row.rating, row.rankGrade), (who.GetNickName(),
                    who.userSaveData.GetRanking(ePvPType.Season), who.userSaveData.GetRating(ePvPType.Season), who.userSaveData.GetRankGrade(ePvPType.Season)));
                // The badge may be above the season's present grade, but not below it.
                Assert.InRange(who.userSaveData.badgeLevel, row.rankGrade, eRankGrade.Challenger);
            }
            // On the map, as a companion, by profile, in the guild's list and in the ranking of stages.
            foreach (ArmyUserInfoClass marker in ((ArmyUserDataClass)await home.Get(eServerAPIType.RequestOtherStageUser)).armyUserList!.Take(6))
            {
                UserData who = await Profile(marker.userNo);
                var asked = new RequestWorldMapBattleFriendListClass { userNoList = [marker.userNo] };
                var companions = (WorldMapBattleFriendListClass)await home.Get(eServerAPIType.RequestWorldMapBattleFriendList, asked.ToJson());
                Assert.Equal(Seen(who), Seen(new UserData(companions.userSaveDataList![0])));
                Assert.Equal((marker.nickname, marker.badgeLevel), (who.GetNickName(), (int)who.userSaveData.badgeLevel));
                // Places count from 1 and pages from 0. Without the - 1, the last place of each
                // page would be looked up on the next one.
                int place = who.userSaveData.GetRanking(ePvPType.Max), page = (place - 1) / CommonDefinition.RANKING_PAGING;
                var stages = (RankingDataClass)await home.Get(eServerAPIType.StageClearRankingList, new RequestRankingClass { page = page }.ToJson());
                // First throws if the person isn't on that page, so this checks the place too.
                RankingInfoClass row = stages.rankingList!.First(row => row.userNo == marker.userNo);
                Assert.Equal((row.nickName, row.ranking, row.rating), (who.GetNickName(), place, who.userSaveData.realMaxStageLevel));
                if (who.userSaveData.guildNo != 0)
                    await CompareMembers(who.userSaveData.guildNo, who.GetUserNo());
            }
        }
    }

    async Task CompareMembers(int guildNo, int userNo)
    {
        var detail = (GuildDetailInfoClass)await home.Get(eServerAPIType.RequestGuildDetailInfo,
            new RequestGuildDetailInfoClass { guildNo = guildNo }.ToJson());
        GuildUserInfo member = detail.memberList!.First(member => member.userNo == userNo);
        UserData who = await Profile(userNo);
        Assert.Equal((member.userNickName, detail.guildName, member.representationHeroID, member.realMaxClearStage),
            (who.GetNickName(), who.userSaveData.guildName, who.GetHeadHeroID(), who.userSaveData.realMaxStageLevel));
    }

    /// <summary>
    /// A boxed tuple compares by value, so Assert.Equal checks all the parts at once.
    /// </summary>
    static object Seen(UserData who) => (who.GetTotalBattlePower(eUserInfoType.Normal, 0), who.GetNickName(),
        who.userSaveData.guildName, who.GetHeadHeroID(), who.userSaveData.badgeLevel, who.userSaveData.GetRanking(ePvPType.Season));

    async Task<UserData> Profile(int no) => new((SaveDataClass)await home.Get(eServerAPIType.GetUserInfo, new RequestUserInfoClass { userNo = no }.ToJson()));

    /// <summary>
    /// Requests go through Get, so a refusal fails the test. A text without a case, such as an
    /// empty one, does nothing.
    /// </summary>
    async Task Live(string what)
    {
        switch (what)
        {
            case Founds:
                await home.Get(eServerAPIType.CreateGuild, new RequestCreateGuildClass { guildName = "우리길드" }.ToJson());
                break;
            case Leaves:
                await home.Get(eServerAPIType.RequestLeaveGuild, new RequestLeaveGuild().ToJson());
                break;
            case Joins:
                var list = (GuildListDataClass)await home.Get(eServerAPIType.RequestGuildList, "");
                int guild = list.guildList!.First(guild => !guild.guildManualJoin).no;
                await home.Get(eServerAPIType.RequestGuildJoin, new RequestGuildJoinClass { guildNo = guild }.ToJson());
                break;
            case Islands:
                await home.Get(eServerAPIType.DoIslandParticipant);
                break;
        }
    }

    static long PowerOf(SaveDataClass save) => AtHome.StrengthOf(new UserData(save));

    async Task<long> PowerOf(int no) => AtHome.StrengthOf(await Profile(no));

    /// <summary>
    /// The fights run one after another, and each win is sent before the next search.
    /// </summary>
    async Task<long[]> Opponents() => [await Fight(wins: true), await Fight(wins: true), await Fight(wins: true)];

    /// <returns>How strong the opponent was.</returns>
    async Task<long> Fight(bool wins)
    {
        home.Time.Now += TimeSpan.FromSeconds(5);    // what has no result by then was lost
        var match = (SearchPvPResultClass)await home.Get(eServerAPIType.SearchPvP, "{}");
        // A loss is not sent: leaving this request out is what makes it one.
        if (wins)
            await home.Get(eServerAPIType.SendPvPWin, new RequestSendPvPWinClass { pvpNo = match.pvpNo }.ToJson());
        return PowerOf(match.opponent!);
    }

    /// <summary>
    /// Guild number 0 means no guild; the army isn't requested then.
    /// </summary>
    async Task<long[]> Members() => ((UserGuildInfo)await home.Get(eServerAPIType.RequestGuildInfo, "{}")).guildNo == 0 ? []
        : [.. ((GuildArmyInfoClass)await home.Get(eServerAPIType.RequestGuildArmy, "{}")).ally!.Select(PowerOf)];

    /// <summary>Many weak fighters are weaker than a few strong ones.</summary>
    static long SideOf(long[] fighters) => (long)(fighters.Sum() / MathF.Sqrt(fighters.Length));

    async Task<long> GuildOpponents() => SideOf([.. ((SearchGuildBattleResultClass)await home.Get(eServerAPIType.SearchGuildBattle,
        new RequestSearchGuildBattleClass { battleType = eGuildBattleType.RepresentativeHero }.ToJson())).opponent!.Select(PowerOf)]);

    async Task<long[]> Companions()
    {
        var people = ((ArmyUserDataClass)await home.Get(eServerAPIType.RequestResetOtherStageUser)).armyUserList!;
        // Takes the people at 0, 4, 8 and so on, a sample from the whole list.
        var chosen = new RequestWorldMapBattleFriendListClass { userNoList = [.. people.Where((_, i) => i % 4 == 0).Select(person => person.userNo)] };
        return [.. ((WorldMapBattleFriendListClass)await home.Get(eServerAPIType.RequestWorldMapBattleFriendList, chosen.ToJson())).userSaveDataList!.Select(PowerOf)];
    }

    /// <summary>One from each island.</summary>
    async Task<long[]> Holders()
    {
        long[] strengths = new long[6];
        for (int i = 0; i < strengths.Length; i++)
        {
            var island = (IslandDetailInfoClass)await home.Get(eServerAPIType.GetIslandDetailInfo, new RequestIslandInfo { level = i + 1, page = 1 }.ToJson());
            // The last person on the island's first page; an empty page would throw. Islands count
            // from 1, so i = 0 asks for level 1.
            strengths[i] = await PowerOf(island.userList![^1].userNo);
        }
        return strengths;
    }
}

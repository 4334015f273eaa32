/*
 * Checks when a member of a guild is reminded of the elite squad, and when the reminder goes away.
 * The constructor skips the missions and supplies the seasons, then each test leads or joins a
 * guild with the helpers of GuildWindowPlay. The tests play the server's part through Answer, and
 * wait two seconds before they read whether the notice is shown.
 */
using static Roveru77.eServerAPIType;
using static Vellicor.Protocol.eGuildBattleType;

namespace Vellicor.Game.Tests;

/// <summary>What reminds the members of a guild of the squad for its elite battles. The master chooses it anew for each season.</summary>
public sealed class EliteSquadNoticeTests : GuildWindowPlay
{
    public EliteSquadNoticeTests()
    {
        MissionManager.Instance.SkipAllMissions();
        var seasons = new GuildBattleInfoClass { seasonCount = [3, 3, 3] };
        // Passed straight to the handler, as if the server had answered, so the seasons are known
        // before a test enters a guild.
        DataManager.Instance.commonData.guildBattleInfo.OnResult(GetGuildBattleInfo, eServerResult.OK, seasons);
    }

    static bool IsPlayerTold => EliteSquadNotice.Instance.IsShown();

    [Fact]
    public void A_notice_leads_the_master_to_the_elite_battles_while_he_hasnt_chosen_their_squad()
    {
        LeadGuild();
        Wait(seconds: 2f);
        // Read before the click, which is expected to hide the notice.
        bool isToldAtFirst = IsPlayerTold;

        EliteSquadNotice.Instance.OnClick_Notice();
        Wait(seconds: 2f);

        Assert.True(isToldAtFirst);
        Assert.False(IsPlayerTold);
        // The click hides only the notice. The card keeps its mark because the squad still isn't
        // chosen.
        Assert.True(FindCard(Elite).Object.ShowsMark());
    }

    [Fact]
    public void When_the_squad_is_chosen_nothing_reminds_the_master_and_no_battle_begins()
    {
        LeadGuild(tickets: 5);
        Answer(RequestGuildArmy, new GuildArmyInfoClass());
        EnterHome(eGuildMenu.Battle);

        FindCard(Elite).Touch(Captions.Search);
        ChooseSquad();
        Wait(seconds: 2f);

        Assert.False(IsPlayerTold);
        Assert.False(FindCard(Elite).Object.ShowsMark());
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_member_is_told_when_the_master_has_chosen_him_for_the_squad(bool isChosen)
    {
        // The other three fighters are the same in both cases, so only the player's own place in
        // the squad can make the difference.
        int fourthFighter = isChosen ? DataManager.GetUserNo() : Bram;

        JoinGuild(memberCount: 5, isMaster: false, squad: [Mirael, Olgan, Tessa, fourthFighter]);
        Wait(seconds: 2f);

        Assert.Equal(isChosen, IsPlayerTold);
    }

    /// <summary>Chooses three members in the open window. The server agrees.</summary>
    void ChooseSquad()
    {
        foreach (Toggle toggle in Window.GetComponentsInChildren<Toggle>().Take(3))
            Touch(toggle);
        Touch(Captions.SetEliteMembers);
        Answer(eServerAPIType.RequestSetGuildBattleEliteSquad, "OK");
    }
}

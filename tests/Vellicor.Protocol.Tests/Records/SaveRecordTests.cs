using System.Text.Json;
using Roveru77;

namespace Vellicor.Protocol.Tests;

public class SaveRecordTests
{
    [Fact]
    public void An_envelope_carries_its_21_parts_as_text_and_reads_them_back()
    {
        var player = new UserSaveDataClass { nickName = "길동", maxStageLevel = 120 };
        player.asset[(int)eAssetType.Gold] = 300;
        var hero = new UserCharacterInfoClass { unitID = eUnitID.Master, level = 7 };
        hero.characterItemList[2] = new ItemInfoClass();
        hero.characterItemList[2]!.i1.a[2] = 30;
        string rune = Json.Write(new[] { new ItemInfoClass() });
        string envelope = new SaveDataClass
        {
            _userSaveData = player.ToJson(),
            _userCharacterData = Json.Write(new[] { hero }),
            _userRuneInventoryData = $"{rune}_{rune}",
        }.ToJson();

        Assert.Equal(21, JsonDocument.Parse(envelope).RootElement.EnumerateObject().Count());
        var save = Json.Read<SaveDataClass>(envelope);
        save.SetJsonToData();
        Assert.Equal("길동", save.userSaveData!.nickName);
        Assert.Equal(300, save.userSaveData.asset[(int)eAssetType.Gold]);
        Assert.Equal(eUnitID.Master, save.userCharacterData![0].unitID);
        Assert.Null(save.userCharacterData[0].characterItemList[1]);
        Assert.Equal(30, save.userCharacterData[0].characterItemList[2]!.i1.a[2]);
        Assert.Equal(2, save.userRuneInventoryData!.Length);
        Assert.Null(save.mailData);
    }

    /// <summary>New members follow them.</summary>
    [Fact]
    public void A_player_record_begins_with_the_74_members_that_servers_know()
    {
        string[] members = [.. JsonDocument.Parse(new UserSaveDataClass().ToJson()).RootElement.EnumerateObject().Select(member => member.Name)];
        Assert.Equal(["no", "dataVer", "userID", "nickName"], members[..4]);
        Assert.Equal(["dailyJewelPackageFinishTime", "liteDailyJewelPackageFinishTime"], members[23..25]);
        Assert.Equal(["limitReinforceLevel", "myPvPInfo"], members[72..74]);
    }

    [Fact]
    public void An_old_player_record_keeps_the_defaults_of_what_it_lacks()
    {
        var player = new UserSaveDataClass();
        player.SetData(Json.Read<UserSaveDataOrgClass>("""{"nickName":"A","asset":[2,4]}"""));
        Assert.Equal([2, 4, 0, 0, 0, 0, 0, 0], player.asset);
        Assert.Equal((1, 1, 2), (player.attendanceCount, player.realMaxStageLevel, player.maxPvPTicketCount));
        Assert.Equal(9, player.myPvPInfo.rating.Length);
    }
}

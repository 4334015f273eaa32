namespace Vellicor.LocalServer.Tests;

public class DeedTests
{
    /// <summary>Whoever looks up a person of whom the feed tells finds the record and about the gear that it spoke of.</summary>
    [Fact]
    public async Task What_is_told_of_others_is_seen_in_their_profiles()
    {
        const int hours = 2, farFromLevel = 4;
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        var told = new HashSet<eEventType>();
        var results = new HashSet<eEventResult>();
        for (int i = 0; i < 12 * hours; i++)
        {
            home.Time.Now += TimeSpan.FromMinutes(5);
            foreach (EventInfoClass deed in ((EventDataClass)await home.Get(eServerAPIType.GetEventList)).eventInfoList!)
            {
                var person = new UserData((SaveDataClass)await home.Get(eServerAPIType.GetUserInfo, new RequestUserInfoClass { mainServer = 20, userNo = deed.userNo }.ToJson()));
                int record = person.userSaveData.realMaxStageLevel;
                told.Add(deed.eventType);
                // Records of thousands of stages have grown a little since. Before stage 20 there is nothing to tell, and no rebirth.
                if (deed.eventType is eEventType.StageClear or eEventType.Rebirth)
                    Assert.InRange(deed.eventValue, Math.Max(20, record - 20 - record / 5000), record);
                if (deed.eventType != eEventType.Reinforce)
                    continue;
                results.Add(deed.eventResult);
                ItemInfo piece = ItemData.Instance.GetItem(deed.itemID, deed.itemQuality)!;
                piece.reinforceLevel = deed.eventValue;
                Assert.InRange(piece.GetSuccessPercentForReinforce(withOutFailedPlus: true), 1, 99);    // nobody hears of an attempt that can't fail
                ItemInfo[] worn = [.. person.userCharacterData.GetAllocatedCharacterList(Formation.InUse)
                    .SelectMany(hero => hero.GetCharacterItemList()).OfType<ItemInfo>()];
                eItemQuality best = worn.Max(item => item.itemQuality);
                Assert.InRange((int)deed.itemQuality, 0, (int)best + 1);
                if (deed.itemQuality == best)
                    Assert.InRange(deed.eventValue, 0, worn.Max(item => item.reinforceLevel) + farFromLevel);
            }
        }
        Assert.Equal([eEventType.Reinforce, eEventType.StageClear, eEventType.Rebirth, eEventType.Dungeon, eEventType.WorldMapDungeon], told.Order());
        Assert.Equal(2, results.Count);
    }
}

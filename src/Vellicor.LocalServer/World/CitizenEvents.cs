namespace Vellicor.LocalServer;

/// <summary>What others have just done, one deed every 40 seconds, each by someone who is here and can have done it.</summary>
static class CitizenEvents
{
    const int SecondsPerDeed = 40, SecondsShown = 300, SecondsTalkedAbout = 600;
    const int StagesPerDeed = 20, LeastStageOfBoss = 200;

    static readonly DateTime start = new(2025, 1, 1);

    static readonly eItemID[] gear =
        [eItemID.Sword, eItemID.Bow, eItemID.Staff, eItemID.AssassinSword, eItemID.PlateArmor,
            eItemID.LeatherArmor, eItemID.ClothArmor, eItemID.ChainHat, eItemID.RingDealer];

    public static EventInfoClass[] GetRecentEvents(RequestContext context) => [.. Before(context, context.Now, SecondsShown)];

    /// <summary>Those of the last minutes that people would talk about.</summary>
    public static IEnumerable<ChatTopic> GetTopics(RequestContext context, DateTime time) =>
        Before(context, time, SecondsTalkedAbout)
            .Select(deed => ChatTopic.FromEvent(deed.eventType, deed.eventValue, deed.eventResult, deed.userNo, deed.userNickName)).OfType<ChatTopic>();

    static IEnumerable<EventInfoClass> Before(RequestContext context, DateTime time, int seconds)
    {
        int last = (int)((time - start).TotalSeconds / SecondsPerDeed);
        return Enumerable.Range(last - seconds / SecondsPerDeed, seconds / SecondsPerDeed).Select(no => Deed(context, no));
    }

    static EventInfoClass Deed(RequestContext context, int no)
    {
        DateTime time = start.AddSeconds((double)no * SecondsPerDeed);
        int first = new StableRandom(context.Seed, RandomSubject.Deed, context.MainServer, no).Below(Citizens.Count);
        Citizen citizen = Enumerable.Range(first, Citizens.Count).Select(index => context.Citizens[index % Citizens.Count])
            .First(citizen => citizen.IsOnlineAt(time) && citizen.GetRecordStageAt(time) >= UserData.CAN_REBIRTH_STAGE);    // before, there is nothing to tell
        var deed = new EventInfoClass { eventNo = no, userNo = citizen.UserNo, userNickName = citizen.Nickname };
        int record = citizen.GetRecordStageAt(time);
        // In dungeons, whoever plays every day wins these levels when the record is there.
        switch (Drawn(0).Below(5))
        {
            case 0:
                (deed.eventType, deed.eventValue) = (eEventType.StageClear, record - record % StagesPerDeed);
                break;
            case 1:
                (deed.eventType, deed.eventValue) = (eEventType.Rebirth, record);
                break;
            case 2 when record >= LeastStageOfBoss:
                (deed.eventType, deed.eventValue) = (eEventType.WorldMapDungeon, 1 + (int)(MathF.Log2((float)record / LeastStageOfBoss) / 2f));
                deed.addData = string.Join(',', Enumerable.Range(1, 3).Select(place => context.Citizens[(citizen.Index + Citizens.Count - 4 * place) % Citizens.Count].Nickname));
                break;
            case 2 or 3:
                // The item holds the number of the dungeon here.
                (deed.eventType, deed.eventValue, deed.itemID) = (eEventType.Dungeon, Math.Max(1, (int)(MathF.Sqrt(record) / 7.5f)), (eItemID)Drawn(1).Below(3));
                break;
            default:
                (deed.itemQuality, int best) = GearAt(record);
                (deed.eventType, deed.itemID, deed.eventValue) = (eEventType.Reinforce, Drawn(1).Pick(gear), Math.Max(0, best - 1 - Drawn(2).Below(3)));
                deed.eventResult = Drawn(3).Ratio < 0.6f ? eEventResult.ReinforceSuccess : eEventResult.ReinforceFail;
                break;
        }
        return deed;

        StableRandom Drawn(int part) => citizen.GetRandom(RandomSubject.Deed, no * 4L + part);
    }

    /// <summary>The best that a good player wears who has come this far.</summary>
    static (eItemQuality Quality, int ReinforceLevel) GearAt(int record) => record switch
    {
        < 50 => (eItemQuality.B, 2),
        < 700 => (eItemQuality.B, 4),
        < 5000 => (eItemQuality.A, 5),
        _ => (eItemQuality.S, 1 + (int)MathF.Max(0f, 4f * MathF.Log2(record / 6000f))),
    };
}

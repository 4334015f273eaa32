/*
 * Makes up recent events of simulated players by calculation, without storing them. Time since a
 * fixed start is cut into 40-second steps, and the number of a step determines who acts, what
 * happens and when. OfLastMinutes and TalkedAbout both go through Before, which lists the step
 * numbers, and Deed, which turns each into an event. Overlapping windows therefore share event
 * numbers.
 */
namespace Vellicor.LocalServer;

/// <summary>What others have just done, one deed every 40 seconds, each by someone who can have done it.</summary>
static class Deeds
{
    const int SecondsPerDeed = 40, SecondsShown = 300, SecondsTalkedAbout = 600;
    const int LeastStageOfBoss = 200;

    /// <summary>Only items of the best quality can be reinforced further.</summary>
    const int HighestOrdinary = 5;

    /// <summary>
    /// Origin of the event numbers: Before converts time to numbers with it and Deed converts back,
    /// so both must use the same value.
    /// </summary>
    static readonly DateTime start = new(2025, 1, 1);

    static readonly eItemID[] gear =
        [eItemID.Sword, eItemID.Bow, eItemID.Staff, eItemID.AssassinSword, eItemID.PlateArmor, eItemID.LeatherArmor, eItemID.ClothArmor, eItemID.ChainHat, eItemID.RingDealer];

    public static EventInfoClass[] OfLastMinutes(Call call) => [.. Before(call, call.Realm.Clock.Now, SecondsShown)];

    /// <summary>Those of the last minutes that people would talk about.</summary>
    public static IEnumerable<News> TalkedAbout(Call call, DateTime time) =>
        Before(call, time, SecondsTalkedAbout).Select(deed => News.Of(deed.eventType, deed.eventValue, deed.eventResult, deed.userNo, deed.userNickName)).OfType<News>();

    static IEnumerable<EventInfoClass> Before(Call call, DateTime time, int seconds)
    {
        int last = (int)((time - start).TotalSeconds / SecondsPerDeed);
        // The division drops the remainder: 300 seconds give 7 deeds, 600 give 15. The range ends
        // at last - 1, so the newest deed is at least 40 seconds old.
        return Enumerable.Range(last - seconds / SecondsPerDeed, seconds / SecondsPerDeed).Select(no => Deed(call, no));
    }

    static EventInfoClass Deed(Call call, int no)
    {
        var draw = new Draw(call.Realm.Seed, Subject.Deed, call.Main, no);
        Citizen citizen = call.People[draw.Below(Citizens.Count)];
        var deed = new EventInfoClass { eventNo = no, userNo = citizen.No, userNickName = citizen.Nickname };
        // Takes the record at the time of the deed, not of the request, so that the deed fits what
        // the citizen had reached by then.
        int record = citizen.RecordStageAt(start.AddSeconds((double)no * SecondsPerDeed));
        switch (citizen.Draw(Subject.Deed, no).Below(5))
        {
            // Rounds down to a multiple of 20, but not below 20: 137 becomes 120, and 15 becomes
            // 20.
            case 0:
                (deed.eventType, deed.eventValue) = (eEventType.StageClear, Math.Max(20, record - record % 20));
                break;
            case 1:
                (deed.eventType, deed.eventValue) = (eEventType.Rebirth, record);
                break;
            // Each doubling of the record adds one: 200 gives 1, 400 gives 2, 800 gives 3. Below
            // 200, the draw falls through to the ordinary dungeon.
            case 2 when record >= LeastStageOfBoss:
                (deed.eventType, deed.eventValue) = (eEventType.WorldMapDungeon, 1 + (int)MathF.Log2((float)record / LeastStageOfBoss));
                // Names the citizens 4, 8 and 12 places lower in index. Index 5 gives 1, 0 and 0,
                // so a name can repeat.
                deed.addData = string.Join(',', Enumerable.Range(1, 3).Select(place => call.People[Math.Max(0, citizen.Index - 4 * place)].Nickname));
                break;
            case 2 or 3:
                // The item holds the number of the dungeon here.
                (deed.eventType, deed.eventValue, deed.itemID) = (eEventType.Dungeon, 1 + (int)MathF.Log2(record), (eItemID)draw.Below(3));
                break;
            default:
                (deed.eventType, deed.itemID, deed.itemQuality) = (eEventType.Reinforce, draw.Of(gear), GearAt(record));
                deed.eventValue = draw.Below(deed.itemQuality == eItemQuality.S ? 2 + (int)MathF.Log2(record) : HighestOrdinary);
                deed.eventResult = draw.Share < 0.6f ? eEventResult.ReinforceSuccess : eEventResult.ReinforceFail;
                break;
        }
        return deed;
    }

    /// <summary>What is found so far.</summary>
    static eItemQuality GearAt(int record) => record switch { < 100 => eItemQuality.C, < 1000 => eItemQuality.B, < 10_000 => eItemQuality.A, _ => eItemQuality.S };
}

namespace Vellicor.LocalServer;

/// <summary>What others have just done, one deed every 40 seconds, each by someone who can have done it.</summary>
static class Deeds
{
    const int SecondsPerDeed = 40, SecondsShown = 300;
    const int StrongItems = 1000;

    static readonly DateTime start = new(2025, 1, 1);

    static readonly eItemID[] gear =
        [eItemID.Sword, eItemID.Bow, eItemID.Staff, eItemID.AssassinSword, eItemID.PlateArmor, eItemID.LeatherArmor, eItemID.ClothArmor, eItemID.ChainHat, eItemID.RingDealer];

    public static EventInfoClass[] OfLastMinutes(Call call)
    {
        int last = (int)((call.Realm.Clock.Now - start).TotalSeconds / SecondsPerDeed);
        return [.. Enumerable.Range(last - SecondsShown / SecondsPerDeed, SecondsShown / SecondsPerDeed).Select(no => Deed(call, no))];
    }

    static EventInfoClass Deed(Call call, int no)
    {
        var draw = new Draw(call.Realm.Seed, Subject.Deed, call.Main, no);
        Citizen citizen = call.People[draw.Below(Citizens.Count)];
        var deed = new EventInfoClass { eventNo = no, userNo = citizen.No, userNickName = citizen.Nickname };
        int record = citizen.RecordStage;
        switch (citizen.Draw(Subject.Deed, no).Below(4))
        {
            case 0:
                (deed.eventType, deed.eventValue) = (eEventType.StageClear, Math.Max(20, record - record % 20));
                break;
            case 1:
                (deed.eventType, deed.eventValue) = (eEventType.Rebirth, record);
                break;
            case 2:
                // The item holds the number of the dungeon here.
                (deed.eventType, deed.eventValue, deed.itemID) = (eEventType.Dungeon, 1 + (int)MathF.Log2(record), (eItemID)draw.Below(3));
                break;
            default:
                (deed.eventType, deed.itemID) = (eEventType.Reinforce, draw.Of(gear));
                (deed.eventValue, deed.itemQuality) = (draw.Below(2 + (int)MathF.Log2(record)), record < StrongItems ? eItemQuality.B : eItemQuality.S);
                deed.eventResult = draw.Share < 0.6f ? eEventResult.ReinforceSuccess : eEventResult.ReinforceFail;
                break;
        }
        return deed;
    }
}

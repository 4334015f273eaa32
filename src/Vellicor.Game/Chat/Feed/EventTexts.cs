namespace Vellicor.Game;

/// <summary>Describes the achievements of other players in words.</summary>
static class EventTexts
{
    /// <summary>The text of an event in the player's language, or null if this version of the game doesn't know the event or its item.</summary>
    public static string? GetText(EventInfoClass info) => info.eventType switch
    {
        eEventType.Reinforce => GetReinforceText(info),
        eEventType.StageClear => Translate("[u]{0}[/u]님이 {1} 스테이지를 클리어했습니다.", info, info.eventValue.ToNumberFormat()),
        eEventType.ItemGet => GetItemText(info),
        eEventType.Rebirth => Translate("[u]{0}[/u]님이 {1} 스테이지에서 환생했습니다.", info, info.eventValue.ToNumberFormat()),
        eEventType.Dungeon => GetDungeonText(info),
        eEventType.WorldMapDungeon => GetWorldMapDungeonText(info),
        _ => null,
    };

    static string? GetReinforceText(EventInfoClass info)
    {
        ItemInfo? item = GetItem(info);
        if (item is null)
            return null;

        string itemName = item.GetItemNameBBCode(needShort: false);
        if (item.IsRune())
            itemName = Phrase.WithNote(itemName, item.GetRuneStatString());
        string outcome = Locale.Text(info.eventResult == eEventResult.ReinforceFail ? "실패" : "성공");
        int triedLevel = info.eventValue + 1;
        return Translate("[u]{0}[/u]님이 {1} {2} 강화에 {3}했습니다.", info, itemName, triedLevel, outcome);
    }

    static string? GetItemText(EventInfoClass info)
    {
        ItemInfo? item = GetItem(info);
        return item is null ? null : Translate("[u]{0}[/u]님이 {1}를 획득했습니다.", info, item.GetItemNameBBCode(needShort: false));
    }

    static string GetDungeonText(EventInfoClass info)
    {
        var dungeonType = (eDungeonType)info.itemID;    // An event about a dungeon has the type of the dungeon in the field for the item.
        return Translate("[u]{0}[/u]님이 {1}({2}) {3}레벨을 클리어했습니다.", info,
            Locale.Text("던전"), DungeonInfo.GetDungeonName(dungeonType), info.eventValue.ToNumberFormat());
    }

    static string GetWorldMapDungeonText(EventInfoClass info)
    {
        string monsterName = DataManager.Instance.userData.worldMapDungeonData.GetNameOfMonsterOnMap(info.eventValue);
        string memberNames = Markup.Escape(Phrase.List(info.addData.Split(',')));
        return Translate("[u]{0}[/u]님이 {1} {2}레벨({3})을 클리어했습니다. ({4}:{5})", info,
            Locale.Text("월드맵 던전"), info.eventValue.ToNumberFormat(), monsterName, Locale.Text("멤버"), memberNames);
    }

    /// <summary>Translates a text and puts in the player's name as {0}, followed by the values.</summary>
    static string Translate(string source, EventInfoClass info, params ReadOnlySpan<object?> values) =>
        Locale.Text(source, [Markup.Escape(info.userNickName), .. values]);

    static ItemInfo? GetItem(EventInfoClass info)
    {
        ItemInfo? item = ItemData.Instance.GetItem(info.itemID, info.itemQuality);
        item?.ComputeStatLines();
        return item;
    }
}

namespace Vellicor.Game;

/// <summary>Players' deeds in words.</summary>
static class EventTexts
{
    /// <summary>Null for what this version of the game doesn't know.</summary>
    public static string? GetText(EventInfoClass deed) => deed.eventType switch
    {
        eEventType.Reinforce => ItemOf(deed) is { } item
            ? Text("[u]{0}[/u]님이 {1} {2} 강화에 {3} 했습니다", deed, NameOf(item), deed.eventValue + 1, Locale.Text(deed.eventResult == eEventResult.ReinforceFail ? "실패" : "성공"))
            : null,
        eEventType.StageClear => Text("[u]{0}[/u]님이 {1} 스테이지를 클리어 했습니다.", deed, deed.eventValue.ToNumberFormat()),
        eEventType.ItemGet => ItemOf(deed) is { } item ? Text("[u]{0}[/u]님이 {1}를 획득했습니다.", deed, item.GetItemNameBBCode(needShort: false)) : null,
        eEventType.Rebirth => Text("[u]{0}[/u]님이 {1} 스테이지에서 환생했습니다.", deed, deed.eventValue.ToNumberFormat()),
        // The item's place holds the kind of dungeon here.
        eEventType.Dungeon => Text("[u]{0}[/u]님이 {1}({2}) {3}레벨을 클리어 했습니다.", deed,
            Locale.Text("던전"), DungeonInfo.GetDungeonName((eDungeonType)deed.itemID), deed.eventValue.ToNumberFormat()),
        eEventType.WorldMapDungeon => Text("[u]{0}[/u]님이 {1} {2}레벨({3})을 클리어 했습니다. ({4}:{5})", deed,
            Locale.Text("월드맵 던전"), deed.eventValue.ToNumberFormat(), DataManager.Instance.userData.worldMapDungeonData.GetRepresentationUnitName(deed.eventValue),
            Locale.Text("멤버"), Markup.Escape(Phrase.List(deed.addData.Split(',')))),
        _ => null,
    };

    static string Text(string source, EventInfoClass deed, params ReadOnlySpan<object?> values) =>
        Locale.Text(source, [Markup.Escape(deed.userNickName), .. values]);

    static ItemInfo? ItemOf(EventInfoClass deed)
    {
        ItemInfo? item = ItemData.Instance.GetItem(deed.itemID, deed.itemQuality);
        item?.SetData();
        return item;
    }

    static string NameOf(ItemInfo item)
    {
        string name = item.GetItemNameBBCode(needShort: false);
        return item.IsRune() ? Phrase.WithNote(name, item.GetRuneStatString()) : name;
    }
}

using System.Numerics;

namespace Vellicor.Game;

/// <summary>All stats of a hero in a table: short, in full, and how far they can go.</summary>
public sealed class HeroInfoAbility : Component
{
    const float HeadHeight = 26f;

    readonly List<HeroInfoAbilityItem> itemList = [];
    ListPanel list = null!;    // bound by Build

    internal static HeroInfoAbility Build(SceneObject parent, Rect box)
    {
        SceneObject root = Kit.Container(parent, "ability", box);
        HeroInfoAbility table = root.AddComponent<HeroInfoAbility>();
        HeroInfoAbilityItem.BuildHeadings(root, new Rect(0f, 0f, box.Width, HeadHeight), "축약 수치", "실제 수치", "최대 수치");
        var listBox = new Rect(0f, HeadHeight, box.Width, box.Height - HeadHeight);
        table.list = Kit.List(root, listBox, new Vector2(box.Width, HeroInfoAbilityItem.Height + 6f), hasWell: false);
        for (eStatType stat = 0; stat <= eStatType.Max; stat++)
            table.itemList.Add(HeroInfoAbilityItem.Build(table.list.Content, stat));
        return table;
    }

    public void Show(UserCharacterInfo hero)
    {
        foreach (HeroInfoAbilityItem item in itemList)
            item.Init(hero);
        list.Reposition();
        list.Scroll.ResetView();
    }

    public void UpdateInfo()
    {
        foreach (HeroInfoAbilityItem item in itemList)
            item.UpdateStatInfo();
    }
}

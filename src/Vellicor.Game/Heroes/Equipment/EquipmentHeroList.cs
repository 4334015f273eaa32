namespace Vellicor.Game;

/// <summary>The list of all owned heroes at the bottom of the equipment window. It scrolls sideways.</summary>
public sealed class EquipmentHeroList : Component
{
    /// <summary>Distance from the left edge of a hero to the left edge of the next one.</summary>
    const float Pitch = EquipmentHeroPortrait.Size + 8f;

    readonly List<EquipmentHeroPortrait> portraits = [];

    ScrollPanel scroll = null!;    // assigned by Build

    /// <summary>The first hero whose gear can be changed now, or null.</summary>
    public Hero? FirstAvailableHero => portraits.Find(portrait => portrait.Object.ActiveSelf && !portrait.IsUnavailable)?.Hero;

    public void Show()
    {
        List<Hero> heroes =
            DataManager.Instance.userData.heroData.GetAllPurchasedHeroListForEquipment(sort: true, excludeIslandHero: false);
        while (portraits.Count < heroes.Count)
            portraits.Add(EquipmentHeroPortrait.Build(scroll.Object, portraits.Count * Pitch));
        for (int i = 0; i < portraits.Count; i++)
            portraits[i].Init(heroes.ElementAtOrDefault(i));
        scroll.ContentLength = heroes.Count * Pitch;
        scroll.ResetView();
    }

    /// <summary>Called when teams or items may have changed.</summary>
    public void UpdatePortraits()
    {
        foreach (EquipmentHeroPortrait portrait in portraits)
            portrait.UpdateTeamIcons();
    }

    /// <summary>Highlights a hero. If the hero isn't completely visible, scrolls until it is in the middle.</summary>
    public void SelectHero(Hero hero)
    {
        int index = portraits.FindIndex(portrait => portrait.Hero == hero);
        for (int i = 0; i < portraits.Count; i++)
            portraits[i].IsSelected = i == index;

        float left = index * Pitch;
        bool isVisible = left >= scroll.Offset && left + Pitch <= scroll.Offset + scroll.ViewLength;
        float offsetWithHeroInMiddle = left - (scroll.ViewLength - Pitch) / 2f;
        if (!isVisible)
            scroll.GlideTo(offsetWithHeroInMiddle);
    }

    internal static EquipmentHeroList Build(SceneObject parent, Rect box)
    {
        Panel view = Kit.Panel(parent, "heroes", box);
        view.ClipsContent = true;
        EquipmentHeroList list = view.Object.AddComponent<EquipmentHeroList>();
        list.scroll = view.Object.AddComponent<ScrollPanel>();
        list.scroll.IsHorizontal = true;
        return list;
    }
}

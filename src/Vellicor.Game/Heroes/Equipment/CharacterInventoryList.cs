namespace Vellicor.Game;

/// <summary>The list of all owned heroes at the bottom of the equipment window. It scrolls sideways.</summary>
public sealed class CharacterInventoryList : Component
{
    /// <summary>Distance from the left edge of a hero to the left edge of the next one.</summary>
    const float Pitch = CharacterInventoryItem.Size + 8f;

    readonly List<CharacterInventoryItem> portraits = [];

    ScrollPanel scroll = null!;    // assigned by Build

    /// <summary>The first hero whose gear can be changed now, or null.</summary>
    public UserCharacterInfo? FirstAvailableHero => portraits.Find(item => item.Object.ActiveSelf && !item.IsUnavailable)?.Hero;

    public void Show()
    {
        List<UserCharacterInfo> heroes =
            DataManager.Instance.userData.userCharacterData.GetAllPurchasedCharacterListForCharacterInventory(sort: true, excludeIslandHero: false);
        while (portraits.Count < heroes.Count)
            portraits.Add(CharacterInventoryItem.Build(scroll.Object, portraits.Count * Pitch));
        for (int i = 0; i < portraits.Count; i++)
            portraits[i].Init(heroes.ElementAtOrDefault(i));
        scroll.ContentLength = heroes.Count * Pitch;
        scroll.ResetView();
    }

    /// <summary>Called when teams or items may have changed.</summary>
    public void UpdateInfo()
    {
        foreach (CharacterInventoryItem item in portraits)
            item.UpdateInfo();
    }

    /// <summary>Highlights a hero. If the hero isn't completely visible, scrolls until it is in the middle.</summary>
    public void SetSelectHero(UserCharacterInfo hero)
    {
        int index = portraits.FindIndex(item => item.Hero == hero);
        for (int i = 0; i < portraits.Count; i++)
            portraits[i].IsSelected = i == index;

        float left = index * Pitch;
        bool isVisible = left >= scroll.Offset && left + Pitch <= scroll.Offset + scroll.ViewLength;
        float offsetWithHeroInMiddle = left - (scroll.ViewLength - Pitch) / 2f;
        if (!isVisible)
            scroll.GlideTo(offsetWithHeroInMiddle);
    }

    internal static CharacterInventoryList Build(SceneObject parent, Rect box)
    {
        Panel view = Kit.Panel(parent, "heroes", box);
        view.ClipsContent = true;
        CharacterInventoryList list = view.Object.AddComponent<CharacterInventoryList>();
        list.scroll = view.Object.AddComponent<ScrollPanel>();
        list.scroll.IsHorizontal = true;
        return list;
    }
}

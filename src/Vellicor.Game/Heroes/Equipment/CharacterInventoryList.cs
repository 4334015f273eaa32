using System.Numerics;

namespace Vellicor.Game;

/// <summary>All owned heroes side by side.</summary>
public sealed class CharacterInventoryList : Component
{
    const float Pitch = CharacterInventoryItem.Size + 8f;

    readonly List<CharacterInventoryItem> heroList = [];
    ScrollPanel scroll = null!;    // bound by Build

    /// <summary>The first hero that can be dressed now.</summary>
    public UserCharacterInfo? FirstAvailableHero => heroList.Find(row => row.Object.ActiveSelf && !row.IsUnavailable)?.Hero;

    public void Show()
    {
        List<UserCharacterInfo> heroes =
            DataManager.Instance.userData.userCharacterData.GetAllPurchasedCharacterListForCharacterInventory(sort: true, excludeIslandHero: false);
        while (heroList.Count < heroes.Count)
            heroList.Add(CharacterInventoryItem.Build(scroll.Object, heroList.Count * Pitch));
        for (int i = 0; i < heroList.Count; i++)
            heroList[i].Init(heroes.ElementAtOrDefault(i));
        scroll.ContentLength = heroes.Count * Pitch;
        scroll.ResetView();
    }

    /// <summary>After teams or items have changed.</summary>
    public void UpdateInfo() => heroList.ForEach(row => row.UpdateInfo());

    /// <summary>Marks the hero and brings it into view.</summary>
    public void SetSelectHero(UserCharacterInfo hero)
    {
        int place = heroList.FindIndex(row => row.Hero == hero);
        for (int i = 0; i < heroList.Count; i++)
            heroList[i].IsSelected = i == place;
        float start = place * Pitch;
        if (start < scroll.Offset || start + Pitch > scroll.Offset + scroll.ViewLength)
            scroll.GlideTo(start - (scroll.ViewLength - Pitch) / 2f);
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

/*
 * Shows one hero as a clickable portrait, bound to the hero given to Build. The flag and the lock
 * are set once, at the end of Build, so a new placement shows only after the item is built anew.
 * The selection frame is switched from outside through SetSelect, and a click opens the hero's
 * page through HeroInfoUI.
 */
namespace Vellicor.Game;

/// <summary>A hero in the strip of all that the player owns.</summary>
public sealed class HeroInfoItem : Component
{
    public const float Size = 80f;
    const float MarkSize = 26f;

    SceneObject selectFrame = null!;    // bound by Build
    HeroIcon icon = null!;
    Sprite allocatedFrame = null!, classSprite = null!;

    public UserCharacterInfo hero { get; private set; } = null!;

    internal static HeroInfoItem Build(SceneObject strip, UserCharacterInfo hero)
    {
        Panel panel = Kit.Panel(strip, "hero", new Rect(0f, 0f, Size, Size));
        panel.CanBeCulled = true;
        HeroInfoItem item = panel.Object.AddComponent<HeroInfoItem>();
        panel.Object.AddComponent<Button>().Clicked = item.OnClick_Item;
        item.hero = hero;
        item.icon = Kit.Hero(panel.Object, 0f, 0f, Size);
        item.icon.Init(hero);
        // The selected hero gets no growth mark. The condition reads selectFrame, which is
        // assigned further down, so it must not be evaluated before that.
        item.icon.MarkWhile(() => !item.selectFrame.ActiveSelf && hero.IsGrowthDue);
        item.allocatedFrame = Kit.Icon(panel.Object, new Rect(4f, 4f, MarkSize, MarkSize), "flag");
        item.classSprite = Kit.Icon(panel.Object, new Rect(Size - MarkSize - 5f, Size - MarkSize - 5f, MarkSize, MarkSize),
            Util.GetAtlas(eAtlasType.UIIcon), Util.GetJobIcon(hero.GetJob()));
        item.classSprite.AddTooltip(hero.GetJobName);
        item.selectFrame = Kit.NineSlice(panel.Object, new Rect(3f, 3f, Size - 6f, Size - 6f), "cell chosen").Object;
        item.ShowMarks();
        return item;
    }

    /// <summary>A flag marks the heroes of the current formation, in another colour those on islands.</summary>
    void ShowMarks()
    {
        bool isPlaced = hero.GetUnitPosition(Formation.InUse) != eUnitPosition.None, isOnIsland = hero.islandPosition != eUnitPosition.None;
        allocatedFrame.Object.SetActive(isPlaced || isOnIsland);
        // The island colour wins if the hero is both in the formation and on an island.
        allocatedFrame.Color = isOnIsland ? Theme.OnIsland : Color.White;
        // The lock replaces the job's picture, but the tooltip with the job's name stays.
        if (hero.IsBoundToIsland)
            classSprite.SetPicture(Kit.Icons, "lock");
    }

    public void SetSelect(bool select) => selectFrame.SetActive(select);

    void OnClick_Item()
    {
        SoundManager.PlayButtonClick();
        // The click sounds even if the hero can't be changed and the page stays as it is.
        if (hero.CanBeChanged())
            HeroInfoUI.Instance.Show(hero, setFocus: false);
    }
}

/*
 * Shows one hero as a button and selects that hero in the equipment window when touched. Build
 * makes the controls once; Init can give the same row another hero or none, and UpdateInfo redraws
 * what depends on teams and islands. The callbacks made in Build read Hero when they run, so they
 * follow each later Init.
 */
namespace Vellicor.Game;

/// <summary>One hero of the list: in which team it is, and whether its gear can be better.</summary>
public sealed class CharacterInventoryItem : Component
{
    /// <summary>Nine fit side by side: a whole party.</summary>
    public const float Size = 68f;

    KitButton frame = null!;    // bound by Build
    HeroIcon icon = null!;
    Sprite allocatedFrame = null!, classSprite = null!, unavailable = null!;

    public UserCharacterInfo? Hero { get; private set; }

    public bool IsUnavailable => Hero is { IsBoundToIsland: true };

    public bool IsSelected { set => frame.IsChosen = value; }

    /// <summary>Hides the row when there is no hero.</summary>
    public void Init(UserCharacterInfo? hero)
    {
        // Stored before the early return, so that a hidden row doesn't keep its former hero.
        Hero = hero;
        Object.SetActive(hero is not null);
        if (hero is null)
            return;
        icon.Init(hero);
        classSprite.SpriteName = Util.GetJobIcon(hero.GetJob());
        UpdateInfo();
    }

    public void UpdateInfo()
    {
        if (Hero is not { } hero)
            return;
        // Being placed on an island and being bound to it are separate states. A hero that is
        // placed but not bound keeps its colours and gets a check mark in the island colour; a
        // bound one has no mark.
        bool isOnIsland = hero.islandPosition != eUnitPosition.None;
        unavailable.Object.SetActive(IsUnavailable);
        icon.Icon.IsGrey = IsUnavailable;
        classSprite.Object.Parent!.SetActive(!IsUnavailable);
        allocatedFrame.Object.SetActive(!IsUnavailable && (isOnIsland || hero.GetUnitPosition(Formation.InUse) != eUnitPosition.None));
        allocatedFrame.Color = isOnIsland ? Theme.OnIsland : Color.White;
    }

    internal static CharacterInventoryItem Build(SceneObject list, float x)
    {
        // The click handler belongs to the row, which can only be added once the button's object
        // exists, so Clicked is set afterwards.
        KitButton frame = KitButton.Build(list, new Rect(x + 4f, 4f, Size, Size), "row", clicked: null);
        CharacterInventoryItem row = frame.Object.AddComponent<CharacterInventoryItem>();
        row.frame = frame;
        frame.Clicked = row.OnClick_Item;
        row.icon = Kit.Hero(frame.Content, 3f, 3f, Size - 6f);
        row.icon.MarkWhile(() => !frame.IsChosen && row.Hero is { IsGearDue: true });
        row.unavailable = Kit.Icon(frame.Content, new Rect((Size - 32f) / 2f, (Size - 32f) / 2f, 32f, 32f), "island");
        row.allocatedFrame = Kit.Icon(frame.Content, new Rect(4f, Size - 26f, 22f, 22f), "check");
        row.classSprite = JobBadge.Build(frame.Content, Size - 28f, Size - 28f, () => row.Hero!);
        return row;
    }

    /// <summary>
    /// Uses Hero unchecked, relying on Init to hide rows without one. If CanBeChanged refuses, the
    /// selection stays as it was.
    /// </summary>
    void OnClick_Item()
    {
        SoundManager.PlayButtonClick();
        if (Hero!.CanBeChanged())
            CharacterInventoryUI.Instance.SetHero(Hero!);
    }
}

/*
 * Draws one hero as a clickable row with portrait, name, job and a check mark for owned heroes.
 * Build creates the controls with empty texts, and Init fills them for a hero. Init must run
 * before UpdatePurchaseFrame, which reads that hero. A click doesn't highlight the row; it only
 * passes it to the callback, and the highlight changes through SetSelect.
 */
using System.Numerics;

namespace Vellicor.Game;

/// <summary>A hero of the catalogue's list.</summary>
public sealed class AllHeroItem : Component
{
    public const float Width = 284f, Height = 88f;
    const float PortraitSize = 68f, IconSize = 26f;

    KitButton row = null!;    // bound by Build
    HeroIcon icon = null!;
    Label heroName = null!, jobName = null!;
    Sprite classIcon = null!, purchasedFrame = null!;

    public UserCharacterInfo hero { get; private set; } = null!;

    [Template(eGamePrefabType.UI, nameof(AllHeroItem))]
    static SceneObject Build()
    {
        KitButton row = KitButton.Build(World.Current.Root, new Rect(0f, 0f, Width, Height), "row", clicked: null);
        row.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        AllHeroItem item = row.Object.AddComponent<AllHeroItem>();
        item.row = row;
        item.icon = Kit.Hero(row.Content, 10f, 10f, PortraitSize);
        item.heroName = Kit.Label(row.Content, new Rect(90f, 12f, Width - 100f, 30f), "", Theme.RowTitle with { Size = 20f });
        item.classIcon = Kit.Icon(row.Content, new Rect(90f, 47f, IconSize, IconSize), Util.GetAtlas(eAtlasType.UIIcon), "");
        // The text ends at 122 + 116 = 238, which leaves 4 before the check mark at 242.
        item.jobName = Kit.Label(row.Content, new Rect(122f, 46f, Width - 168f, 28f), "", Theme.Hint);
        item.purchasedFrame = Kit.Icon(row.Content, new Rect(Width - 42f, 46f, 28f, 28f), "check");
        return row.Object;
    }

    public void Init(UserCharacterInfo hero, Action<AllHeroItem> chosen)
    {
        this.hero = hero;
        // Assigned rather than added, so that another Init replaces the earlier callback instead
        // of calling both.
        row.Clicked = () =>
        {
            SoundManager.PlayButtonClick();
            chosen(this);
        };
        icon.Init(hero);
        heroName.Text = hero.GetHeroName();
        jobName.Text = hero.GetJobName();
        classIcon.SpriteName = Util.GetJobIcon(hero.GetJob());
        SetSelect(false);
        UpdatePurchaseFrame();
    }

    /// <summary>
    /// Reads the flag only when called, so a purchase shows up after the next call.
    /// </summary>
    public void UpdatePurchaseFrame() => purchasedFrame.Object.SetActive(hero.purchased);

    /// <inheritdoc cref="KitButton.MarkWhile"/>
    public void MarkWhile(Func<bool> isDue) => Mark.Add(row.Object, new Vector2(PortraitSize + 8f, 14f), isDue);

    public void SetSelect(bool select) => row.IsChosen = select;
}

/*
 * Shows one hero as a clickable list row, with the portrait on the left and two lines of details
 * beside it. Build creates the parts once, and Init then binds the row to a hero or hides it. Init
 * leaves the highlight, the check mark and the reason as they were, so IsSelected, IsPlaced and
 * UnavailableReason have to be set again after the hero changes.
 */
namespace Vellicor.Game;

/// <summary>A hero that can be placed.</summary>
public sealed class TeamManagementItem : Component
{
    public const float Height = 84f;

    KitButton row = null!;    // bound by Build
    HeroIcon icon = null!;
    StarRow stars = null!;
    Sprite jobIcon = null!, activeFrame = null!;
    Label heroName = null!, reinforce = null!, level = null!, unavailable = null!;

    public UserCharacterInfo? Hero { get; private set; }
    public bool IsSelected { set => row.IsChosen = value; }
    public bool IsPlaced { set => activeFrame.Object.SetActive(value); }

    /// <summary>Why it can't be placed; already translated, empty when it can.</summary>
    public string UnavailableReason
    {
        // The label itself stores the reason, so its text must stay empty for a hero that can be
        // placed.
        get => unavailable.Text;
        set
        {
            unavailable.Text = value;
            icon.Icon.IsGrey = value.Length > 0;
        }
    }

    /// <summary>Hides the row when there is no hero.</summary>
    public void Init(UserCharacterInfo? hero)
    {
        Hero = hero;
        Object.SetActive(hero is not null);
        if (hero is null)
            return;
        icon.Init(hero);
        heroName.Text = hero.GetHeroName();
        jobIcon.SpriteName = Util.GetJobIcon(hero.GetJob());
        reinforce.Text = hero.reinforceLevel > 0 ? $"+{hero.reinforceLevel}" : "";
        level.Text = Phrase.ShortLevel(hero.level);
        stars.Show(hero.GetGrade());
    }

    internal static TeamManagementItem Build(SceneObject list, float width, Action<TeamManagementItem> touched)
    {
        const float portrait = 68f, left = 88f, afterStars = left + 108f;
        KitButton row = KitButton.Build(list, new Rect(0f, 0f, width, Height), "row", clicked: null);
        row.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        TeamManagementItem item = row.Object.AddComponent<TeamManagementItem>();
        item.row = row;
        // Set only now, because the handler passes the item, which doesn't exist yet when the
        // button is built.
        row.Clicked = () => touched(item);
        item.icon = Kit.Hero(row.Content, 8f, 8f, portrait);
        // The mark spans 52 to 76 vertically, so its lower edge meets the portrait's, 8 + 68 = 76.
        item.activeFrame = Kit.Icon(row.Content, new Rect(10f, portrait - 16f, 24f, 24f), "check");
        item.reinforce = Kit.Label(row.Content, new Rect(12f, 8f, portrait, 22f), "", Theme.Reinforce with { Size = 17f });
        item.jobIcon = JobBadge.Build(row.Content, left, 12f, () => item.Hero!);
        // The name ends 6 before the level begins. With a width of 420, the name spans 120 to 314
        // and the level 320 to 408.
        item.heroName = Kit.Label(row.Content, new Rect(left + 32f, 8f, width - left - 138f, 32f), "", Theme.RowTitle);
        item.level = Kit.Label(row.Content, new Rect(width - 100f, 8f, 88f, 32f), "", Theme.Value with { Size = 18f }, TextAlign.Right);
        item.stars = Kit.Stars(row.Content, left, 48f);
        item.unavailable = Kit.Label(row.Content, new Rect(afterStars, 46f, width - afterStars - 12f, 26f),
            "", Theme.Value with { Size = 17f, Color = Theme.ShortageColor }, TextAlign.Right);
        return item;
    }
}

/*
 * Builds the button for one hero in a profile's list. Build puts the portrait, reinforcement, job
 * icon and stars on it once and keeps no reference; a click hands the hero to the given callback.
 */
namespace Vellicor.Game;

/// <summary>A button of a profile that shows the portrait, level and grade of one hero. A click opens the hero's page.</summary>
public static class UserInfoCharacterItem
{
    public const float Width = 112f;
    public const float Height = 120f;
    const float PortraitSize = 96f;
    const float JobIconSize = 28f;

    public static void Build(SceneObject list, UserCharacterInfo hero, Action<UserCharacterInfo> clicked)
    {
        KitButton button = KitButton.Build(list, new Rect(0f, 0f, Width, Height), "row", () =>
        {
            SoundManager.PlayButtonClick();
            clicked(hero);
        });
        SceneObject content = button.Content;
        const float left = (Width - PortraitSize) / 2f;
        const float top = 4f;
        HeroIcon portrait = Kit.Hero(content, left, top, PortraitSize);
        portrait.Init(hero);
        portrait.Level = hero.level;
        // A hero that isn't reinforced gets no label instead of a "+0".
        if (hero.reinforceLevel > 0)
        {
            // With a width of 96 - 28 - 12 = 56, the label ends 2 before the job icon.
            var levelBox = new Rect(left + 8f, top + 4f, PortraitSize - JobIconSize - 12f, 24f);
            Kit.Label(content, levelBox, $"+{hero.reinforceLevel}", Theme.Reinforce with { Size = 18f });
        }

        var jobBox = new Rect(left + PortraitSize - JobIconSize - 2f, top + 2f, JobIconSize, JobIconSize);
        Sprite jobIcon = Kit.Icon(content, jobBox, Util.GetAtlas(eAtlasType.UIIcon), Util.GetJobIcon(hero.GetJob()));
        jobIcon.AddTooltip(hero.GetJobName);

        const float starScale = 0.8f;
        // Always counts five stars, so the row begins at the same place for every grade.
        const float starRowWidth = 5f * StarRow.Pitch * starScale;
        Kit.Stars(content, (Width - starRowWidth) / 2f, top + PortraitSize, starScale).Show(hero.GetGrade());
    }
}

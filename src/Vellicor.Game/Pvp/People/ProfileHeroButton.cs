namespace Vellicor.Game;

/// <summary>A button of a profile that shows the portrait, level and grade of one hero. A click opens the hero's page.</summary>
public static class ProfileHeroButton
{
    public const float Width = 112f;
    public const float Height = 120f;
    const float PortraitSize = 96f;
    const float JobIconSize = 28f;

    /// <summary>The portrait's upper left corner on the button.</summary>
    const float PortraitX = (Width - PortraitSize) / 2f, PortraitY = 4f;

    public static void Build(SceneObject list, Hero hero, Action<Hero> onClicked)
    {
        KitButton button = KitButton.Build(list, new Rect(0f, 0f, Width, Height), "row", () =>
        {
            SoundManager.PlayButtonClick();
            onClicked(hero);
        });
        HeroIcon portrait = Kit.Hero(button.Face, PortraitX, PortraitY, PortraitSize);
        portrait.Init(hero);
        portrait.Level = hero.level;
        if (hero.reinforceLevel > 0)
            AddReinforceLevel(button.Face, hero.reinforceLevel);
        AddJobIcon(button.Face, hero);
        AddStars(button.Face, hero.GetGrade());
    }

    /// <summary>Writes the hero's reinforce level in the portrait's upper left corner.</summary>
    static void AddReinforceLevel(SceneObject content, int level)
    {
        var box = new Rect(PortraitX + 8f, PortraitY + 4f, PortraitSize - JobIconSize - 12f, 24f);
        Kit.Label(content, box, $"+{level}", Theme.Reinforce with { Size = 18f });
    }

    /// <summary>Adds the icon of the hero's job in the portrait's upper right corner.</summary>
    static void AddJobIcon(SceneObject content, Hero hero)
    {
        var box = new Rect(PortraitX + PortraitSize - JobIconSize - 2f, PortraitY + 2f, JobIconSize, JobIconSize);
        Sprite icon = Kit.Icon(content, box, Util.GetAtlas(eAtlasType.UIIcon), Util.GetJobIcon(hero.GetJob()));
        icon.AddTooltip(hero.GetJobName);
    }

    /// <summary>Adds the hero's stars below the portrait.</summary>
    static void AddStars(SceneObject content, int grade)
    {
        const float scale = 0.8f;
        const int maxStars = 5;
        const float rowWidth = maxStars * StarRow.Pitch * scale;
        Kit.Stars(content, (Width - rowWidth) / 2f, PortraitY + PortraitSize, scale).Show(grade);
    }
}

namespace Vellicor.Game;

/// <summary>Shows a hero before and after a promotion, side by side. With the highest grade, shows the hero alone in the middle.</summary>
sealed class GradeChange : Component
{
    public const float Height = 128f;

    const float PortraitSize = 96f;

    /// <summary>Distance from the middle of the box to the middle of each portrait.</summary>
    const float PortraitOffset = 150f;

    /// <summary>The portraits of the hero with the old grade and with the new one.</summary>
    readonly HeroIcon[] portraits = new HeroIcon[2];
    readonly StarRow[] starRows = new StarRow[2];

    SceneObject beforeContainer = null!, afterContainer = null!;    // assigned by Build

    /// <summary>The portrait above the new grade.</summary>
    public HeroIcon PortraitAfter => portraits[1];

    /// <param name="grade">The grade before the promotion.</param>
    public void Show(Hero hero, int grade)
    {
        foreach (HeroIcon portrait in portraits)
            portrait.Init(hero);
        starRows[0].Show(grade);
        starRows[1].Show(grade + 1);

        bool isHighestGrade = grade >= Hero.GetMaxHeroGrade();
        afterContainer.SetActive(!isHighestGrade);
        float shiftToMiddle = PortraitOffset;
        beforeContainer.X = isHighestGrade ? shiftToMiddle : 0f;
    }

    internal static GradeChange Build(SceneObject parent, Rect box)
    {
        const float arrowSize = 52f;

        SceneObject root = Kit.Container(parent, "grades", box);
        GradeChange change = root.AddComponent<GradeChange>();
        change.beforeContainer = new SceneObject("before", root);
        change.afterContainer = new SceneObject("after", root);
        float centreX = box.Width / 2f;
        Kit.Icon(change.afterContainer, new Rect(centreX - arrowSize / 2f, (PortraitSize - arrowSize) / 2f, arrowSize, arrowSize), "arrow");
        change.BuildHero(0, change.beforeContainer, centreX - PortraitOffset);
        change.BuildHero(1, change.afterContainer, centreX + PortraitOffset);
        return change;
    }

    /// <summary>Builds a portrait with its stars below.</summary>
    /// <param name="centreX">The horizontal middle of the portrait.</param>
    void BuildHero(int index, SceneObject parent, float centreX)
    {
        portraits[index] = Kit.Hero(parent, centreX - PortraitSize / 2f, 0f, PortraitSize);
        starRows[index] = Kit.Stars(parent, centreX - StarRow.Width / 2f, PortraitSize + 6f);
    }
}

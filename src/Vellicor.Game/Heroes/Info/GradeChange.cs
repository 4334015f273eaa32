namespace Vellicor.Game;

/// <summary>A hero before and after it gets another star; alone when it has all.</summary>
sealed class GradeChange : Component
{
    public const float Height = 128f;
    const float Size = 96f, FromMiddle = 150f;

    readonly HeroIcon[] heroes = new HeroIcon[2];
    readonly StarRow[] stars = new StarRow[2];
    SceneObject before = null!, after = null!;    // bound by Build

    /// <summary>The hero with its new star.</summary>
    public HeroIcon PromotedHero => heroes[1];

    /// <param name="grade">On the left.</param>
    public void Show(UserCharacterInfo hero, int grade)
    {
        bool isLast = grade >= UserCharacterInfo.GetMaxHeroGrade();
        after.SetActive(!isLast);
        before.X = isLast ? FromMiddle : 0f;
        for (int i = 0; i < heroes.Length; i++)
        {
            heroes[i].Init(hero);
            stars[i].Show(grade + i);
        }
    }

    internal static GradeChange Build(SceneObject parent, Rect box)
    {
        const float arrowSize = 52f;
        SceneObject root = Kit.Container(parent, "grades", box);
        GradeChange change = root.AddComponent<GradeChange>();
        float middle = box.Width / 2f;
        (change.before, change.after) = (new SceneObject("before", root), new SceneObject("after", root));
        Kit.Icon(change.after, new Rect(middle - arrowSize / 2f, (Size - arrowSize) / 2f, arrowSize, arrowSize), "arrow");
        for (int i = 0; i < change.heroes.Length; i++)
        {
            SceneObject side = i == 0 ? change.before : change.after;
            float x = middle + (2 * i - 1) * FromMiddle;
            change.heroes[i] = Kit.Hero(side, x - Size / 2f, 0f, Size);
            change.stars[i] = Kit.Stars(side, x - (4f * StarRow.Pitch + StarRow.StarSize) / 2f, Size + 6f);
        }
        return change;
    }
}

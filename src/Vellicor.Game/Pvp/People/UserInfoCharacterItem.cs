namespace Vellicor.Game;

/// <summary>A hero of the shown player: face, level and grade. A touch opens all about it.</summary>
public static class UserInfoCharacterItem
{
    public const float Width = 112f, Height = 120f;
    const float FaceSize = 96f, JobSize = 28f;

    public static void Build(SceneObject list, UserCharacterInfo hero, Action<UserCharacterInfo> touched)
    {
        KitButton button = KitButton.Build(list, new Rect(0f, 0f, Width, Height), "row", () =>
        {
            SoundManager.PlayButtonClick();
            touched(hero);
        });
        SceneObject face = button.Content;
        const float left = (Width - FaceSize) / 2f, top = 4f;
        HeroIcon portrait = Kit.Hero(face, left, top, FaceSize);
        portrait.Init(hero);
        portrait.Level = hero.level;
        if (hero.reinforceLevel > 0)
            Kit.Label(face, new Rect(left + 8f, top + 4f, FaceSize - JobSize - 12f, 24f), $"+{hero.reinforceLevel}", Theme.Reinforce with { Size = 18f });
        Kit.Icon(face, new Rect(left + FaceSize - JobSize - 2f, top + 2f, JobSize, JobSize),
            Util.GetAtlas(eAtlasType.UIIcon), Util.GetJobIcon(hero.GetJob())).AddTooltip(hero.GetJobName);
        const float starScale = 0.8f;
        Kit.Stars(face, (Width - 5f * StarRow.Pitch * starScale) / 2f, top + FaceSize, starScale).Show(hero.GetGrade());
    }
}

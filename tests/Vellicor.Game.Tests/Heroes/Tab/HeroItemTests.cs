namespace Vellicor.Game.Tests;

/// <summary>A hero's row in the party's list.</summary>
public sealed class HeroItemTests : IDisposable
{
    readonly ShellPlay play = new();

    /// <summary>The row of the party's second hero, who isn't selected at first.</summary>
    static SceneObject Row => HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>().ElementAt(1).Object;

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_double_click_opens_the_heros_page_and_a_third_click_touches_nothing_there()
    {
        const float interval = 0.15f;

        var position = Row.GetCanvasBounds().Centre with { X = 200f };
        play.TouchWithoutPause(position);
        Assert.True(HeroUI.Instance.IsListShown());
        Assert.True(Row.GetRequiredComponent<HeroRow>().IsSelected());

        play.Step(interval);
        play.TouchWithoutPause(position);
        Assert.True(HeroInfoUI.Instance.IsShown());

        int clicks = 0;
        Kit.Button(HeroInfoUI.Instance.Object, new Rect(position.X - 50f, position.Y - 50f, 100f, 100f), "", () => clicks++);
        play.Step(interval);
        play.TouchWithoutPause(position);
        Assert.Equal(0, clicks);
    }

    [Fact]
    public void At_the_highest_level_the_button_names_the_artifact_that_raises_the_limit()
    {
        Row.GetRequiredComponent<HeroRow>().hero.SetLevel(Hero.GetMaxLevel());
        HeroUI.Instance.UpdateRows();
        KitButton maxLevelButton = Row.GetComponentsInChildren<KitButton>()
            .Single(button => button.Object.IsActive && button.HasCaption(Captions.MaxLevel));
        play.Touch(maxLevelButton.Object);
        Assert.Contains(Locale.Text("영웅의 서"), ToolTip.Instance.Object.GetVisibleTexts());

        UserArtifactInfo book = DataManager.Instance.userData.userArtifactData.GetArtifact(eArtifactType.HerosBook);
        book.MarkAsPurchased();
        book.SetAllocated(true);
        HeroUI.Instance.UpdateRows();
        Assert.False(maxLevelButton.Object.IsActive);
    }
}

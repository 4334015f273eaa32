namespace Vellicor.Game.Tests;

/// <summary>A hero's row in the party's list.</summary>
public sealed class HeroItemTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    static SceneObject Row => HeroUI.Instance.Object.GetComponentsInChildren<HeroItem>().ElementAt(1).Object;

    /// <summary>The first touch chooses the hero. A third one, as quick, buys nothing on the page that has opened.</summary>
    [Fact]
    public void A_double_click_on_a_hero_opens_its_page()
    {
        var place = Row.GetCanvasBounds().Centre with { X = 200f };
        play.TouchAtOnce(place);
        Assert.True(HeroUI.Instance.IsShow() && Row.GetRequiredComponent<HeroItem>().IsSelected());
        play.Step(0.15f);
        play.TouchAtOnce(place);
        Assert.True(HeroInfoUI.Instance.IsShow());
        int touches = 0;
        Kit.Button(HeroInfoUI.Instance.Object, new Rect(place.X - 50f, place.Y - 50f, 100f, 100f), "", () => touches++);
        play.Step(0.15f);
        play.TouchAtOnce(place);
        Assert.Equal(0, touches);
    }

    [Fact]
    public void The_highest_level_says_what_raises_it()
    {
        Row.GetRequiredComponent<HeroItem>().hero.SetLevel(UserCharacterInfo.GetLimitLevel());
        HeroUI.Instance.UpdateAll();
        play.Touch(Row.GetComponentsInChildren<KitButton>().Single(button => button.Object.IsActive && button.Caption?.Text == Locale.Text("최대 레벨")).Object);
        Assert.Contains(ToolTip.Instance.Object.GetComponentsInChildren<Label>(), line => line.Text == Locale.Text("영웅의 서"));
    }
}

namespace Vellicor.Game.Tests;

public class GuideTests
{
    [Fact]
    public void The_guides_words_appear_letter_by_letter_without_their_markup()
    {
        using var play = new ShellPlay();
        GuideManager.Instance.Show(eGuideStep.Welcome2);
        Label speech = GuideManager.Instance.Object.GetBelow<Label>().MaxBy(label => label.Text.Length)!;
        string whole = Markup.Strip(speech.Text), seen;
        do
        {
            play.Step(1f / 60f);
            var letters = new List<MarkedLetter>();
            Markup.Read(speech.Text, markup: true, letters);
            seen = string.Concat(letters.Where(letter => letter.Color is not { A: 0f }).Select(letter => letter.Rune));
            Assert.StartsWith(seen, whole);
        }
        while (seen != whole);
    }

    [Fact]
    public void The_guide_covers_the_sparkle_of_the_level_up_that_calls_it()
    {
        using var play = new ShellPlay();
        Sprite portrait = HeroUI.Instance.Object.GetBelow<HeroCard>().First().Portrait;
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, portrait, playTime: 1f);
        SceneObject sparkle = World.Current.Root.GetBelow<UIEffect>().Single().Object;
        Assert.InRange(CanvasLayer.Of(sparkle).Order, CanvasLayer.Of(portrait.Object).Order, CanvasLayer.Of(GuideManager.Instance.Object).Order - 1);
    }
}

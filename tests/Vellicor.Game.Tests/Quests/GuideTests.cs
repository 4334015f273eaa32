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
}

using System.Numerics;

namespace Vellicor.Game.Tests;

public class GuideTests
{
    [Fact]
    public void The_guides_words_appear_letter_by_letter_without_their_markup()
    {
        using var play = new ShellPlay();
        GuideManager.Instance.Show(eGuideStep.Welcome2);
        Label speech = GuideManager.Instance.Object.GetComponentsInChildren<Label>().MaxBy(label => label.Text.Length)!;
        string whole = Markup.Strip(speech.Text), seen;
        do
        {
            play.Step(1f / 60f);
            var letters = new List<FormattedLetter>();
            Markup.Parse(speech.Text, hasMarkup: true, letters);
            seen = string.Concat(letters.Where(letter => letter.Color is not { A: 0f }).Select(letter => letter.Rune));
            Assert.StartsWith(seen, whole);
        }
        while (seen != whole);
    }

    /// <summary>One shows the whole text, the next one turns the page. Whoever turns them quickly touches nothing behind the last one.</summary>
    [Fact]
    public void Each_touch_leads_the_guide_on()
    {
        const int pages = 3;
        using var play = new ShellPlay();
        Vector2 place = play.World.Root.GetComponentsInChildren<PauseSwitch>().First().Object.GetCanvasBounds().Centre;
        GuideManager.Instance.Show(eGuideStep.QuestOpenComplete1);
        for (int touch = 0; touch < 2 * pages; touch++)
        {
            Assert.True(GuideManager.Instance.IsShow());
            play.TouchWithoutPause(place);
            play.Step(0.1f);
        }
        Assert.False(GuideManager.Instance.IsShow());
        play.TouchWithoutPause(place);
        Assert.False(UIManager.Instance.IsPause());
    }

    /// <summary>The last level that a mission asks for calls her, and levels are bought with quick touches.</summary>
    [Fact]
    public void Whoever_touches_quickly_while_the_guide_comes_skips_none_of_her_words()
    {
        using var play = new ShellPlay();
        Vector2 place = HeroUI.Instance.Object.GetComponentsInChildren<HeroItem>().First().Object.GetComponentsInChildren<KitButton>().First(button => button.Button.AcceptsRapidClicks).Object.GetCanvasBounds().Centre;
        play.TouchWithoutPause(place);
        GuideManager.Instance.Show(eGuideStep.HeroLevelUpComplete1);
        Label speech = GuideManager.Instance.Object.GetComponentsInChildren<Label>().MaxBy(label => label.Text.Length)!;
        string text = Markup.Strip(speech.Text);
        for (int touch = 0; touch < 3; touch++)
        {
            play.Step(0.1f);
            play.TouchWithoutPause(place);
        }
        Assert.Equal(text, Markup.Strip(speech.Text));
    }

    [Theory]
    [InlineData(eMainManu.Hero, true)]
    [InlineData(eMainManu.Quest, false)]
    public void The_guide_leads_to_the_quest_menu_only_from_elsewhere(eMainManu menu, bool leadsThere)
    {
        using var play = new ShellPlay();
        MainMenu.Instance.ShowMenu(menu, reload: false);
        GuideManager.Instance.Show(eGuideStep.QuestOpen2);
        GuideManager.Instance.OnClick_Guide();    // shows the whole text
        string text = GuideManager.Instance.Object.GetComponentsInChildren<Label>().MaxBy(label => label.Text.Length)!.Text;
        Assert.Equal(leadsThere, text.Contains("화살표", StringComparison.Ordinal));
    }

    /// <summary>They would run across her face, and a touch on them would open a window over her.</summary>
    [Fact]
    public void Other_players_news_are_hidden_while_the_guide_speaks()
    {
        using var play = new ShellPlay();
        Toast.Instance.Show(eToastType.EventMessage, new string('m', 200), userNo: 7, waitForHideTime: 0f);
        play.Step(0.5f);
        Assert.True(Toast.Instance.IsShowEvent());
        GuideManager.Instance.Show(eGuideStep.Welcome1);
        play.Step(0.1f);
        Assert.False(Toast.Instance.IsShowEvent());
        GuideManager.Instance.SetHide();
        play.Step(0.1f);
        Assert.True(Toast.Instance.IsShowEvent());
    }

    /// <summary>She stops the game, and with it the blinking of what she speaks about.</summary>
    [Fact]
    public void The_mark_of_a_mission_is_seen_while_the_guide_speaks()
    {
        using var play = new ShellPlay();
        MissionManager.Instance.UpdateInfo();
        Sprite mark = MissionManager.Instance.Object.GetComponentsInChildren<Sprite>().First(sprite => sprite.SpriteName == "quest");
        for (int step = 0; mark.Color.A > 0.1f; step++, play.Step(1f / 30f))
            Assert.InRange(step, 0, 60);
        GuideManager.Instance.Show(eGuideStep.Welcome3);
        play.Step(0.1f);
        Assert.Equal(1f, mark.Color.A);
    }

    [Fact]
    public void The_guide_covers_the_sparkle_of_the_level_up_that_calls_it()
    {
        using var play = new ShellPlay();
        Sprite portrait = HeroUI.Instance.Object.GetComponentsInChildren<HeroCard>().First().Portrait;
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, portrait, playTime: 1f);
        SceneObject sparkle = World.Current.Root.GetComponentsInChildren<UIEffect>().Single().Object;
        Assert.InRange(CanvasLayer.FindContainingLayer(sparkle).DrawOrder, CanvasLayer.FindContainingLayer(portrait.Object).DrawOrder, CanvasLayer.FindContainingLayer(GuideManager.Instance.Object).DrawOrder - 1);
    }
}

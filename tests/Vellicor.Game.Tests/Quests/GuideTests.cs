using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>Tests the guide: a woman who explains the game in pages of text, which the player turns by touches.</summary>
public class GuideTests
{
    /// <summary>The guide's text is the longest text on her screen.</summary>
    static Label Speech => GuideManager.Instance.Object.GetComponentsInChildren<Label>().MaxBy(label => label.Text.Length)!;

    [Fact]
    public void The_guides_words_appear_letter_by_letter_without_their_markup()
    {
        using var play = new ShellPlay();
        GuideManager.Instance.Show(eGuideStep.Welcome2);
        Label speech = Speech;
        string wholeText = Markup.Strip(speech.Text);
        string visibleText = GetVisibleText(speech);
        Assert.NotEqual(wholeText, visibleText);
        do
        {
            play.Step(1f / 60f);
            visibleText = GetVisibleText(speech);
            Assert.StartsWith(visibleText, wholeText);
        }
        while (visibleText != wholeText);

        // A touch shows all letters at once.
        GuideManager.Instance.Show(eGuideStep.Welcome3);
        GuideManager.Instance.OnClick_Guide();
        Assert.Equal(Markup.Strip(speech.Text), GetVisibleText(speech));

        // Letters that haven't appeared yet are transparent.
        static string GetVisibleText(Label speech)
        {
            var letters = new List<FormattedLetter>();
            Markup.Parse(speech.Text, hasMarkup: true, letters);
            return string.Concat(letters.Where(letter => letter.Color is not { A: 0f }).Select(letter => letter.Rune));
        }
    }

    /// <summary>
    /// The first touch on a page shows its whole text, and the second touch turns the page. A quick touch after the last page
    /// doesn't press the button behind the guide.
    /// </summary>
    [Fact]
    public void Two_touches_turn_a_page()
    {
        const int pageCount = 3;

        using var play = new ShellPlay();
        Vector2 pauseButton = play.World.Root.GetComponentsInChildren<PauseSwitch>().First().Object.GetCanvasBounds().Centre;
        GuideManager.Instance.Show(eGuideStep.QuestOpenComplete1);
        for (int touch = 0; touch < 2 * pageCount; touch++)
        {
            Assert.True(GuideManager.Instance.IsShown());
            play.TouchWithoutPause(pauseButton);
            play.Step(0.1f);
        }
        Assert.False(GuideManager.Instance.IsShown());

        play.TouchWithoutPause(pauseButton);
        Assert.False(UIManager.Instance.IsPaused());
    }

    /// <summary>The guide sends the player to the quest tab, which is lit. She has more to say after the first of the two pages.</summary>
    [Theory]
    [InlineData(eGuideStep.QuestOpen1, eMainMenu.Hero)]
    [InlineData(eGuideStep.QuestOpen2, eMainMenu.Quest)]
    public void On_her_last_page_one_touch_on_what_she_lights_also_presses_it(eGuideStep page, eMainMenu expectedTab)
    {
        using var play = new ShellPlay();
        Vector2 litTab = LightQuestTab(play, page);

        play.Step(10f);    // She finishes the page.
        play.TouchWithoutPause(litTab);

        Assert.Equal(expectedTab, MainMenu.Instance.GetCurrentMenu());
    }

    /// <summary>She lights the mission's card, behind which the reward waits.</summary>
    [Fact]
    public void One_touch_on_the_lit_card_of_a_finished_mission_opens_its_reward()
    {
        using var play = new ShellPlay();
        MissionProgress.StartMission(eMissionID.SetQuestAuto);
        MissionManager.Instance.CompleteCurrentMission(showsToast: false);
        play.Step(0.2f);
        GuideManager.Instance.Show(eGuideStep.AutoQuestComplete1);

        play.Step(10f);    // She finishes the page.
        play.TouchWithoutPause(MissionManager.Instance.CardBox.Centre);

        Assert.True(ShellPlay.Windows.IsTopWindow(eWindowType.Mission));
    }

    [Fact]
    public void A_double_click_on_what_the_guide_lights_doesnt_press_it()
    {
        using var play = new ShellPlay();
        Vector2 litTab = LightQuestTab(play, eGuideStep.QuestOpen2);

        for (int touch = 0; touch < 3; touch++)
        {
            play.TouchWithoutPause(litTab);
            play.Step(0.1f);
        }

        Assert.False(GuideManager.Instance.IsShown());
        Assert.Equal(eMainMenu.Hero, MainMenu.Instance.GetCurrentMenu());
    }

    /// <summary>Lets the guide show a page about the first mission, for which the player must open the quest tab. Returns the middle of this tab.</summary>
    static Vector2 LightQuestTab(ShellPlay play, eGuideStep page)
    {
        OpenTab(eMainMenu.Hero);
        MainMenu.Instance.ShowArrow(eMainMenu.Quest);
        play.Step(1f);
        GuideManager.Instance.Show(page);
        return SelectArrow.Instance.PointedControl!.GetCanvasBounds().Centre;
    }

    /// <summary>Players buy levels with quick touches. The guide appears when they have bought the last level that a mission asks for.</summary>
    [Fact]
    public void Quick_touches_on_a_level_up_button_skip_none_of_the_guides_words()
    {
        using var play = new ShellPlay();
        HeroRow firstHero = HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>().First();
        PriceButton levelUpButton = firstHero.Object.GetComponentsInChildren<PriceButton>().First();
        Vector2 touchedPosition = levelUpButton.Object.GetCanvasBounds().Centre;

        play.GiveAsset(eAssetType.Silver, levelUpButton.Price);
        play.TouchWithoutPause(touchedPosition);
        Assert.Equal(2, firstHero.hero.level);
        GuideManager.Instance.Show(eGuideStep.HeroLevelUpComplete1);
        Label speech = Speech;
        string firstPage = Markup.Strip(speech.Text);
        for (int touch = 0; touch < 3; touch++)
        {
            play.Step(0.1f);
            play.TouchWithoutPause(touchedPosition);
        }
        Assert.Equal(firstPage, Markup.Strip(speech.Text));
    }

    [Theory]
    [InlineData(eMainMenu.Hero, true)]
    [InlineData(eMainMenu.Quest, false)]
    public void The_guide_mentions_the_arrow_to_the_quest_tab_only_while_another_tab_is_open(eMainMenu openTab, bool mentionsArrow)
    {
        const string arrowWord = "화살표";

        using var play = new ShellPlay();
        MainMenu.Instance.ShowMenu(openTab, reload: false);
        GuideManager.Instance.Show(eGuideStep.QuestOpen2);

        // This touch shows the whole text.
        GuideManager.Instance.OnClick_Guide();
        Assert.Equal(mentionsArrow, Speech.Text.Contains(arrowWord, StringComparison.Ordinal));
    }

    /// <summary>The arrow points at the first quest. The guide's usual place would cover it.</summary>
    [Fact]
    public void The_guide_covers_no_control_that_she_explains()
    {
        using var play = new ShellPlay();
        play.GiveAsset(eAssetType.Silver, 1000);
        MissionManager.Instance.UpdateCurrentMission();
        OpenTab(eMainMenu.Quest);
        play.Step(1f);
        Rect explainedControl = SelectArrow.Instance.PointedBox;
        Assert.NotEqual(0f, explainedControl.Width);
        GuideManager.Instance.Show(eGuideStep.QuestOpen2);
        string[] pictures = ["speech", $"{nameof(eUnitID.Windlasher)}/idle/0"];
        Rect[] coveredAreas = [.. GuideManager.Instance.Object.GetComponentsInChildren<Sprite>()
            .Where(sprite => pictures.Contains(sprite.SpriteName)).Select(sprite => sprite.Object.GetCanvasBounds())];
        Assert.Equal(pictures.Length, coveredAreas.Length);
        Assert.DoesNotContain(coveredAreas, explainedControl.Overlaps);
    }

    /// <summary>The news would run across the guide's face, and a touch on them would open a window over her.</summary>
    [Fact]
    public void Other_players_news_are_hidden_while_the_guide_speaks()
    {
        using var play = new ShellPlay();
        Toast.Instance.Show(eToastType.EventMessage, new string('m', 200), userNo: 7, waitForHideTime: 0f);
        play.Step(0.5f);
        Assert.True(Toast.Instance.IsNewsLineShown());

        GuideManager.Instance.Show(eGuideStep.Welcome1);
        play.Step(0.1f);
        Assert.False(Toast.Instance.IsNewsLineShown());

        GuideManager.Instance.Hide();
        play.Step(0.1f);
        Assert.True(Toast.Instance.IsNewsLineShown());
    }

    /// <summary>The mission's icon blinks. The guide stops the game, and the icon must not stay invisible until she has finished.</summary>
    [Fact]
    public void The_icon_of_a_mission_is_visible_while_the_guide_speaks()
    {
        const float almostInvisible = 0.1f;
        const int maxFrames = 60;

        using var play = new ShellPlay();
        MissionManager.Instance.UpdateCurrentMission();
        Sprite icon = MissionManager.Instance.Object.GetComponentsInChildren<Sprite>().First(sprite => sprite.SpriteName == "quest");
        for (int frame = 0; icon.Color.A > almostInvisible; frame++)
        {
            Assert.InRange(frame, 0, maxFrames);
            play.Step(1f / 30f);
        }

        GuideManager.Instance.Show(eGuideStep.Welcome3);
        play.Step(0.1f);
        Assert.Equal(1f, icon.Color.A);
    }

    [Fact]
    public void The_sparkle_of_a_level_up_is_drawn_over_the_hero_and_below_the_guide()
    {
        using var play = new ShellPlay();
        Sprite portrait = HeroUI.Instance.Object.GetComponentsInChildren<HeroCard>().First().Portrait;
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, portrait, playTime: 1f);
        SceneObject sparkle = World.Current.Root.GetComponentsInChildren<UIEffect>().Single().Object;
        Assert.InRange(GetDrawOrder(sparkle), GetDrawOrder(portrait.Object), GetDrawOrder(GuideManager.Instance.Object) - 1);

        static int GetDrawOrder(SceneObject sceneObject) => CanvasLayer.FindContainingLayer(sceneObject).DrawOrder;
    }
}

using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>Tests the guide: a woman who explains the game in pages of text, which the player turns by touches.</summary>
public sealed class GuideTests : IDisposable
{
    /// <summary>The first of three pages about a finished mission.</summary>
    const eGuideStep FirstOfThreePages = eGuideStep.QuestOpenComplete1;

    /// <summary>The two pages that send the player to the quest tab. The tab is lit meanwhile.</summary>
    const eGuideStep FirstPageAboutTab = eGuideStep.QuestOpen1, LastPageAboutTab = eGuideStep.QuestOpen2;

    readonly ShellPlay play = new();

    static GuideManager Guide => GuideManager.Instance;

    /// <summary>The guide's text is the longest text on her screen.</summary>
    static Label Speech => Guide.Object.GetComponentsInChildren<Label>().MaxBy(label => label.Text.Length)!;

    /// <summary>The whole text of the page, also while it is still appearing.</summary>
    static string PageText => Markup.Strip(Speech.Text);

    /// <summary>What can already be read. Letters that haven't appeared yet are transparent.</summary>
    static string VisibleText
    {
        get
        {
            var letters = new List<FormattedLetter>();
            Markup.Parse(Speech.Text, hasMarkup: true, letters);
            return string.Concat(letters.Where(letter => letter.Color is not { A: 0f }).Select(letter => letter.Rune));
        }
    }

    /// <summary>A button of the main screen, which lies behind the guide.</summary>
    static Vector2 PauseButton => World.Current.Root.GetComponentsInChildren<PauseSwitch>().First().Object.GetCanvasBounds().Centre;

    public void Dispose() => play.Dispose();

    [Fact]
    public void The_guides_words_appear_letter_by_letter()
    {
        Guide.Show(eGuideStep.Welcome2);
        string textAtFirst = VisibleText;

        List<string> textsOfAllFrames = [textAtFirst];
        while (VisibleText != PageText)
        {
            Wait(seconds: 1f / 60f);
            textsOfAllFrames.Add(VisibleText);
        }

        Assert.NotEqual(PageText, textAtFirst);
        Assert.All(textsOfAllFrames, text => Assert.StartsWith(text, PageText));
    }

    [Fact]
    public void The_first_touch_shows_all_words_of_a_page_and_the_second_turns_it()
    {
        Guide.Show(FirstOfThreePages);
        string firstPage = PageText;

        Touch(PauseButton);
        string textAfterFirstTouch = VisibleText;
        Touch(PauseButton);

        Assert.Equal(firstPage, textAfterFirstTouch);
        Assert.NotEqual(firstPage, PageText);
        Assert.True(Guide.IsShown());
    }

    [Fact]
    public void Who_taps_quickly_through_all_pages_doesnt_press_the_button_behind_the_guide()
    {
        Guide.Show(FirstOfThreePages);

        const int touchesForThreePages = 2 * 3;
        for (int touch = 0; touch < touchesForThreePages; touch++)
        {
            TouchAtOnce(PauseButton);
            Wait(seconds: 0.1f);
        }
        bool isGuideShown = Guide.IsShown();
        TouchAtOnce(PauseButton);

        Assert.False(isGuideShown);
        Assert.False(UIManager.Instance.IsPaused());
    }

    [Theory]
    //          page               tab afterwards
    [InlineData(FirstPageAboutTab, eMainMenu.Hero)]     // She has more to say.
    [InlineData(LastPageAboutTab,  eMainMenu.Quest)]
    public void On_her_last_page_one_touch_on_what_she_lights_also_presses_it(eGuideStep page, eMainMenu expectedTab)
    {
        Vector2 litQuestTab = LightQuestTab(page);
        Wait(seconds: 10f);    // until all words have appeared

        TouchAtOnce(litQuestTab);

        Assert.Equal(expectedTab, MainMenu.Instance.GetCurrentMenu());
    }

    [Fact]
    public void One_touch_on_the_lit_card_of_a_finished_mission_opens_its_reward()
    {
        MissionProgress.StartMission(eMissionID.SetQuestAuto);
        MissionManager.Instance.CompleteCurrentMission(showsToast: false);
        Wait(seconds: 0.2f);
        Guide.Show(eGuideStep.AutoQuestComplete1);
        Wait(seconds: 10f);    // until all words have appeared

        TouchAtOnce(MissionManager.Instance.CardBox.Centre);

        Assert.Equal(eWindowType.Mission, ShownWindow);
    }

    [Fact]
    public void A_double_click_on_what_the_guide_lights_doesnt_press_it()
    {
        Vector2 litQuestTab = LightQuestTab(LastPageAboutTab);

        for (int touch = 0; touch < 3; touch++)
        {
            TouchAtOnce(litQuestTab);
            Wait(seconds: 0.1f);
        }

        Assert.False(Guide.IsShown());
        Assert.Equal(eMainMenu.Hero, MainMenu.Instance.GetCurrentMenu());
    }

    /// <summary>Players buy levels with quick touches. The guide appears when they have bought the last level that a mission asks for.</summary>
    [Fact]
    public void Quick_touches_on_a_level_up_button_skip_none_of_the_guides_words()
    {
        PriceButton levelUpButton = HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>().First().Object.GetComponentsInChildren<PriceButton>().First();
        Vector2 touchedPosition = levelUpButton.Object.GetCanvasBounds().Centre;
        Own(eAssetType.Silver, levelUpButton.Price);
        TouchAtOnce(touchedPosition);
        Guide.Show(eGuideStep.HeroLevelUpComplete1);
        string firstPage = PageText;

        for (int touch = 0; touch < 3; touch++)
        {
            Wait(seconds: 0.1f);
            TouchAtOnce(touchedPosition);
        }

        Assert.Equal(0, CountOwned(eAssetType.Silver));    // The first touch has bought a level.
        Assert.Equal(firstPage, PageText);
    }

    [Theory]
    //          open tab         mentions arrow
    [InlineData(eMainMenu.Hero,  true)]
    [InlineData(eMainMenu.Quest, false)]
    public void The_guide_mentions_the_arrow_to_the_quest_tab_only_while_another_tab_is_open(eMainMenu openTab, bool mentionsArrow)
    {
        const string arrow = "화살표";

        OpenTab(openTab);

        Guide.Show(LastPageAboutTab);

        Assert.Equal(mentionsArrow, PageText.Contains(arrow, StringComparison.Ordinal));
    }

    /// <summary>At her usual place, she would stand before the button of the first quest.</summary>
    [Fact]
    public void The_guide_covers_no_button_that_she_explains()
    {
        Own(eAssetType.Silver, 1000);
        MissionManager.Instance.UpdateCurrentMission();
        OpenTab(eMainMenu.Quest);
        Wait(seconds: 1f);
        Rect explainedButton = SelectArrow.Instance.PointedBox;

        Guide.Show(LastPageAboutTab);

        Assert.False(explainedButton.IsEmpty);
        Assert.False(FindPicture("speech").Overlaps(explainedButton));
        Assert.False(FindPicture($"{nameof(eUnitID.Windlasher)}/idle/0").Overlaps(explainedButton));    // the guide herself

        static Rect FindPicture(string name) =>
            Guide.Object.GetComponentsInChildren<Sprite>().Single(sprite => sprite.SpriteName == name).Object.GetCanvasBounds();
    }

    /// <summary>The news would run across the guide's face, and a touch on them would open a window over her.</summary>
    [Fact]
    public void Other_players_news_are_hidden_while_the_guide_speaks()
    {
        string longNews = new('m', 200);
        Toast.Instance.Show(eToastType.EventMessage, longNews, userNo: 7, waitForHideTime: 0f);
        Wait(seconds: 0.5f);
        bool areShownBefore = Toast.Instance.IsNewsLineShown();

        Guide.Show(eGuideStep.Welcome1);
        Wait(seconds: 0.1f);
        bool areShownMeanwhile = Toast.Instance.IsNewsLineShown();
        Guide.Hide();
        Wait(seconds: 0.1f);

        Assert.True(areShownBefore);
        Assert.False(areShownMeanwhile);
        Assert.True(Toast.Instance.IsNewsLineShown());
    }

    /// <summary>The icon blinks. The guide stops the game, and the icon must not stay invisible until she has finished.</summary>
    [Fact]
    public void The_icon_of_a_mission_is_visible_while_the_guide_speaks()
    {
        MissionManager.Instance.UpdateCurrentMission();
        Sprite icon = MissionManager.Instance.Object.GetComponentsInChildren<Sprite>().First(sprite => sprite.SpriteName == "quest");
        WaitUntil(() => icon.Color.A < 0.1f, seconds: 2f);    // nearly invisible

        Guide.Show(eGuideStep.Welcome3);
        Wait(seconds: 0.1f);

        Assert.Equal(1f, icon.Color.A);
    }

    [Fact]
    public void The_sparkle_of_a_level_up_is_drawn_over_the_hero_and_below_the_guide()
    {
        Sprite hero = HeroUI.Instance.Object.GetComponentsInChildren<HeroCard>().First().Portrait;

        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, hero, playTime: 1f);

        UIEffect sparkle = World.Current.Root.GetComponentsInChildren<UIEffect>().Single();
        Assert.True(GetDrawOrder(sparkle) >= GetDrawOrder(hero));
        Assert.True(GetDrawOrder(sparkle) < GetDrawOrder(Guide));

        static int GetDrawOrder(Component part) => CanvasLayer.FindContainingLayer(part.Object).DrawOrder;
    }

    /// <summary>Lets the guide show a page about the first mission, for which the player must open the quest tab. Returns the middle of this tab.</summary>
    static Vector2 LightQuestTab(eGuideStep page)
    {
        OpenTab(eMainMenu.Hero);
        MainMenu.Instance.ShowArrow(eMainMenu.Quest);
        Wait(seconds: 1f);
        Guide.Show(page);
        return SelectArrow.Instance.PointedControl!.GetCanvasBounds().Centre;
    }
}

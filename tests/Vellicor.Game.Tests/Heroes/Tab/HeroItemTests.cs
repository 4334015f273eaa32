/*
 * Checks how a hero's row in the party list answers quick clicks and what it offers at the highest
 * level. xUnit builds a new instance for each test, so each one runs in its own ShellPlay, which
 * Dispose ends. The helpers work on static singletons such as HeroUI.Instance, and Row is looked
 * up anew at each use. The click tests therefore store the point before the first click, because
 * the list gives way to the hero's page between the clicks.
 */
using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>A hero's row in the party's list.</summary>
public sealed class HeroItemTests : IDisposable
{
    /// <summary>Seconds between the clicks of somebody who is in a hurry.</summary>
    const float QuickClickInterval = 0.15f;

    readonly ShellPlay play = new();

    /// <summary>The row of the party's second hero, who isn't selected at first.</summary>
    static HeroRow Row => HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>().ElementAt(1);

    /// <summary>A point of the row that has no button.</summary>
    static Vector2 NameInRow => Row.Object.GetCanvasBounds().Centre with { X = 200f };

    public void Dispose() => play.Dispose();

    [Fact]
    public void The_first_of_two_quick_clicks_selects_the_hero_and_the_second_opens_his_page()
    {
        Vector2 name = NameInRow;

        TouchAtOnce(name);
        // Has to be read between the clicks, since the second one closes the list.
        bool isSelectedInList = Row.IsSelected() && HeroUI.Instance.IsListShown();
        Wait(QuickClickInterval);
        TouchAtOnce(name);

        Assert.True(isSelectedInList);
        Assert.True(HeroInfoUI.Instance.IsShown());
    }

    [Fact]
    public void A_third_quick_click_doesnt_press_a_button_of_the_heros_page_that_has_just_opened()
    {
        Vector2 name = NameInRow;
        int pressesOnPage = 0;
        // The button is 100 by 100 and centred on the clicked point, so a third click that reached
        // the page would count as a press.
        PutButtonOnPage(position: name, onPressed: () => pressesOnPage++);

        for (int click = 0; click < 3; click++)
        {
            TouchAtOnce(name);
            Wait(QuickClickInterval);
        }

        Assert.True(HeroInfoUI.Instance.IsShown());
        Assert.Equal(0, pressesOnPage);
    }

    [Fact]
    public void At_the_highest_level_the_row_names_the_artifact_that_raises_the_limit()
    {
        Row.hero.SetLevel(Hero.GetMaxLevel());
        HeroUI.Instance.UpdateRows();

        Touch(Row.FindButton(Captions.MaxLevel));

        UserArtifactInfo herosBook = DataManager.Instance.userData.userArtifactData.GetArtifact(eArtifactType.HerosBook);
        Assert.Contains(herosBook.GetName(), ToolTip.Instance.Read());
    }

    [Fact]
    public void With_the_artifact_that_raises_the_limit_the_row_sells_levels_again()
    {
        Row.hero.SetLevel(Hero.GetMaxLevel());
        HeroUI.Instance.UpdateRows();

        UserArtifactInfo herosBook = DataManager.Instance.userData.userArtifactData.GetArtifact(eArtifactType.HerosBook);
        // Buying the artifact and allocating it both come before the second refresh, which has to
        // replace the limit shown by the first one.
        herosBook.MarkAsPurchased();
        herosBook.SetAllocated(true);
        HeroUI.Instance.UpdateRows();

        Assert.True(Row.FirstLevelUpButton.IsActive);
        Assert.DoesNotContain(Locale.Text(Captions.MaxLevel), Row.Object.GetVisibleTexts());
    }

    /// <summary>Adds a button to the page that opens over the list of heroes.</summary>
    static void PutButtonOnPage(Vector2 position, Action onPressed) =>
        Kit.Button(HeroInfoUI.Instance.Object, new Rect(position.X - 50f, position.Y - 50f, 100f, 100f), "", onPressed);
}

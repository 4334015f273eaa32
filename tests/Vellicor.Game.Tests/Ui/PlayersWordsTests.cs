/*
 * Checks the helpers that the other tests rely on: touches that fail with a telling message,
 * touches that scroll first, and the English that EnglishFailures adds to Korean texts.
 * Assert.Throws returns the exception, so that its message can be compared.
 */
namespace Vellicor.Game.Tests;

/// <summary>What somebody reads when a test touches something that isn't there any more.</summary>
public sealed class PlayersWordsTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    [Fact]
    public void Whoever_touches_a_missing_button_learns_which_ones_there_are()
    {
        OpenWindow(eWindowType.SimpleConfirm, "?");

        var failure = Assert.Throws<InvalidOperationException>(() => Touch(Captions.EquipAutomatically));

        Assert.StartsWith($"There is no button '{InEnglish(Captions.EquipAutomatically)}'", failure.Message);
        Assert.EndsWith($"Visible are: '{InEnglish(Captions.Cancel)}', '{InEnglish(Captions.OK)}'", failure.Message);
    }

    [Fact]
    public void A_touch_scrolls_a_list_to_the_touched_row()
    {
        MissionRow lastRow = OpenWindow(eWindowType.Mission).GetComponentsInChildren<MissionRow>().Last();
        Wait(seconds: 1f);
        // Makes sure that the row is out of reach at first; otherwise the touch wouldn't have to
        // scroll.
        Assert.NotNull(play.World.DescribeMiss(lastRow.Object));

        Touch(lastRow);

        Assert.Null(play.World.DescribeMiss(lastRow.Object));
    }

    [Fact]
    public void A_button_behind_a_window_cant_be_touched()
    {
        // Found before the window opens, so the failure comes from touching the button and not
        // from looking for it.
        KitButton mail = play.World.Root.FindButton("mail");
        OpenWindow(eWindowType.SimpleConfirm, "?");

        var failure = Assert.Throws<InvalidOperationException>(() => Touch(mail));

        Assert.EndsWith("The window SimpleConfirm lies in front of it.", failure.Message);
    }

    /// <summary>
    /// Text around a match stays as it is, and placeholders stay unfilled in the English: 20 fits
    /// {0}, yet the addition says "stage {0}".
    /// </summary>
    [Theory]
    [InlineData("Expected: \"장착 해제\"", "Expected: \"장착 해제 (Unequip)\"")]
    [InlineData("[구입] 골드", "[구입 (Buy)] 골드 (Gold)")]
    [InlineData("무료 상점", "무료 상점 (Free)")]    // also fits "{0} {1}점"
    [InlineData("20 스테이지 클리어하기", "20 스테이지 클리어하기 (Clear stage {0})")]
    [InlineData("100\\n20 스테이지 클리어하기", "100\\n20 스테이지 클리어하기 (Clear stage {0})")]
    [InlineData("새장착", "새장착")]    // another word
    public void Failed_tests_say_the_English_beside_the_games_texts(string message, string messageWithEnglish) =>
        Assert.Equal(messageWithEnglish, EnglishFailures.AddEnglish(message));

    /// <summary>
    /// Throws if the game has no such text.
    /// </summary>
    static string InEnglish(string text) => LocaleData.Find(text)![(int)eSupportLanguage.English];
}

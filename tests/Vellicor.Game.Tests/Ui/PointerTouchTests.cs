/*
 * Scrolls nothing and touches the last row of the mission list, which lies below the visible part,
 * to check that such a touch throws and names what it hits: nothing.
 */
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class PointerTouchTests
{
    [Fact]
    public void A_touch_on_a_button_below_the_visible_part_of_a_list_fails_and_says_what_it_hits()
    {
        using var play = new ShellPlay();
        ShellPlay.Windows.Show(play, eWindowType.Mission);
        play.Step(1f);
        MissionRow lastRow = ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<MissionRow>().Last();
        var failure = Assert.Throws<InvalidOperationException>(() => play.Touch(lastRow.Object));
        Assert.EndsWith("hits nothing.", failure.Message, StringComparison.Ordinal);
    }
}

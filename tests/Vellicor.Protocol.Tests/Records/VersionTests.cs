/*
 * Checks how the player's version compares with the server's. A higher first number on the server
 * means Change, a higher second one HaveToDownload and a higher third one ShallYouDownload, while
 * an older server is Ok. The alias makes Version mean the game's type instead of System.Version.
 */
using Version = Roveru77.Version;

namespace Vellicor.Protocol.Tests;

public class VersionTests
{
    /// <summary>The player has version 3.5.22 of the game.</summary>
    [Theory]
    //          server's version  what the player should do
    [InlineData("3.5.22",         eVersionCompareResultType.Ok)]
    [InlineData("3.5.21",         eVersionCompareResultType.Ok)]                  // the server is older
    [InlineData("3.5.23",         eVersionCompareResultType.ShallYouDownload)]
    [InlineData("3.6.0",          eVersionCompareResultType.HaveToDownload)]
    [InlineData("3.4.99",         eVersionCompareResultType.Ok)]
    [InlineData("4.0.0",          eVersionCompareResultType.Change)]
    [InlineData("2.9.99",         eVersionCompareResultType.Ok)]
    public void The_first_number_that_differs_decides_whether_to_update(string serverVersion, eVersionCompareResultType expectedResult)
    {
        var ownVersion = new Version(3, 5, 22);

        // The player's version has to be the one that compares: the other way round, 3.5.21 and
        // 3.5.23 would swap their results.
        Assert.Equal(expectedResult, ownVersion.CompareVersion(new Version(serverVersion)));
    }
}

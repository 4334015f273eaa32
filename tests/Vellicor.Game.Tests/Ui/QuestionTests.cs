using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

public sealed class QuestionTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    NeedAssetQuestion Ask(long price)
    {
        ShellPlay.Windows.Show(play, Kind.NeedAssetQuestion, eAssetType.Jewel, price, "title", "message", "no", "yes");
        return ShellPlay.Windows.GetCurrentMessageBoxObject()!.Need<NeedAssetQuestion>();
    }

    static long Jewels => DataManager.Instance.GetAssetAmount(eAssetType.Jewel);

    [Fact]
    public void A_question_charges_once_however_often_it_is_touched()
    {
        play.Give(eAssetType.Jewel, 1000 - Jewels);
        NeedAssetQuestion question = Ask(300);
        question.OnClick_Purchase();
        question.OnClick_Purchase();
        Assert.Equal(700, Jewels);
        Assert.Equal([(Kind.NeedAssetQuestion, eMessageBoxResult.Confirm)], play.Told);
    }

    [Fact]
    public void A_question_takes_nothing_when_the_amount_is_gone_meanwhile()
    {
        play.Give(eAssetType.Jewel, 300 - Jewels);
        NeedAssetQuestion question = Ask(300);
        play.Give(eAssetType.Jewel, -1);
        question.OnClick_Purchase();
        Assert.Equal(299, Jewels);
        Assert.Empty(play.Told);
    }
}

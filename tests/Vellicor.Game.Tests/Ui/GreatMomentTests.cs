using Vellicor.Game.Tests.Battle;

namespace Vellicor.Game.Tests.Ui;

public class GreatMomentTests
{
    /// <summary>What is said afterwards is said once, whether the player waits or not, and moments wait for one another.</summary>
    [Fact]
    public void Each_ends_by_itself_or_at_a_touch_and_then_comes_the_next()
    {
        using var field = new Field();
        UIManager.Instance.Init();
        field.Game.InitBG();
        var said = new List<string>();
        foreach (string title in (string[])["first", "second", "third"])
            CelebrationScreen.Show(new Celebration(title) { Hero = eUnitID.Champion }, () => said.Add(title));
        Assert.Empty(said);
        CelebrationScreen.Instance.Skip();
        Assert.Equal(["first"], said);
        field.Play.Step(2.2f);
        Assert.Equal(["first", "second"], said);
        field.Play.Step(2.2f);
        Assert.Equal(["first", "second", "third"], said);
        Assert.False(CelebrationScreen.Instance.IsShow());
    }

    /// <summary>Most come over the window in which the player has done something great.</summary>
    [Fact]
    public void The_back_key_ends_it_and_not_the_window_below()
    {
        using var field = new Field();
        UIManager.Instance.Init();
        field.Game.InitBG();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.AllHeroList);
        CelebrationScreen.Show(new Celebration("hero") { Hero = eUnitID.Champion });
        DeviceManager.Instance.CloseActivePopup();
        Assert.Equal((false, true), (CelebrationScreen.Instance.IsShow(), MessageBoxManager.Instance.IsActiveMessageBox()));
    }

    /// <summary>While it fades, its player sees the window again and goes on there. A hand that hasn't moved still means the moment.</summary>
    [Theory]
    [InlineData(1f, false, true)]
    [InlineData(1.8f, false, false)]
    [InlineData(1.8f, true, true)]
    public void A_touch_ends_it_and_once_it_fades_means_the_window_below(float seconds, bool isResting, bool isOpen)
    {
        using var field = new Field();
        UIManager.Instance.Init();
        field.Game.InitBG();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.Mission);
        field.Play.Step(1f);
        KitButton close = MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetComponentsInChildren<KitButton>().Single(button => button.Kind == "button close");
        CelebrationScreen.Show(new Celebration("hero") { Hero = eUnitID.Champion });
        if (isResting)
        {
            CelebrationScreen.Show(new Celebration("piece"));
            Touch(after: 1f);    // ends the first one
        }
        Touch(after: seconds);
        Assert.Equal(isOpen, MessageBoxManager.Instance.IsActiveMessageBox());

        void Touch(float after)
        {
            field.Play.Step(after);
            field.Play.World.Pointer.Press(close.Object.GetCanvasBounds().Centre);
            field.Play.World.Pointer.Release();
        }
    }

    /// <summary>A button that is about to go would leave its touch to what lies below: there the piece is taken off.</summary>
    [Fact]
    public void A_promoted_piece_is_celebrated_over_its_own_page()
    {
        using var field = new Field();
        UIManager.Instance.Init();
        field.Game.InitBG();
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.B)!;
        MessageBoxManager.Instance.Show(null, eMessageBoxType.ItemPromotionProgress, new MadeItem("아이템 승급", sword, Duration: 1f) { ItemBefore = sword, IsCelebrated = true });
        field.Play.StepUntil(CelebrationScreen.Instance.IsShow, seconds: 2f);
        Assert.False(MessageBoxManager.Instance.IsActiveMessageBox());
    }

    [Fact]
    public void Without_a_screen_the_result_is_told_at_once()
    {
        using var field = new Field();
        bool isTold = false;
        CelebrationScreen.Show(new Celebration("nobody sees it"), () => isTold = true);
        Assert.True(isTold);
    }
}

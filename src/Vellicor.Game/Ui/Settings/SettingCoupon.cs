using static Vellicor.Protocol.eCouponResult;

namespace Vellicor.Game;

/// <summary>The window in which the player enters the code of a coupon. The server decides whether the coupon is valid.</summary>
public sealed class SettingCoupon : Component, iShow, iWindowListener, iWWWResult
{
    const int CodeLength = 6;

    static readonly Dictionary<eCouponResult, string> resultTexts = new()
    {
        [NotTerm]  = "사용 가능한 조건에 해당되지 않습니다.",
        [NotValid] = "쿠폰 번호가 올바르지 않습니다.",
        [Expired]  = "쿠폰 유효기간이 지났습니다.",
        [Used]     = "이미 사용된 쿠폰입니다.",
        [Overlap]  = "현재 계정에 중복 사용 가능한 쿠폰이 아닙니다.",
        [Ok]       = "아이템이 우편함으로 발송되었습니다.",
    };

    const string Prompt = "{0}자리 쿠폰 번호를 입력해주세요.";

    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    InputField couponInput = null!;
    KitButton confirmButton = null!;

    [Window(eWindowType.SettingCoupon)]
    static SceneObject Build() => Kit.Window<SettingCoupon>("쿠폰 입력", (window, body) =>
    {
        body.Label(Locale.Text(Prompt, CodeLength));
        Kit.Label(body.Object, body.ReserveBox(32f), Locale.Text("예) ") + ExampleCoupon.Code, Theme.Hint, TextAlign.Centre);
        window.couponInput = body.Input("쿠폰 번호");
        window.couponInput.Submitted = window.OnClick_Ok;
        window.confirmButton = body.MainButton("쿠폰 확인", window.OnClick_Ok);
    });

    public void Show()
    {
        couponInput.Text = "";
        couponInput.Focus();
    }

    /// <summary>Called when the player has read the result. Focuses the input field for the next code, if this window is still open.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (WindowManager.Instance.IsWindowOpen(eWindowType.SettingCoupon))
            couponInput.Focus();
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        confirmButton.IsLocked = false;
        if (result != eServerResult.OK)
        {
            Toast.Show(eToastMessage.OccurError);
            return;
        }
        var answer = (CouponResultClass)data;
        bool isCouponAccepted = answer.result == eCouponResult.Ok;
        if (isCouponAccepted)
            couponInput.Text = "";
        if (resultTexts.TryGetValue(answer.result, out string? text))
            WindowManager.Instance.Show(this, eWindowType.SimpleOK, Locale.Text(text));
    }

    void OnClick_Ok()
    {
        if (confirmButton.IsLocked)
            return;
        SoundManager.PlayButtonClick();
        if (!TextInputRules.TryAccept(couponInput, out string code))
            return;
        if (!TextInputRules.Require(couponInput, code.Length == CodeLength, Prompt, CodeLength))
            return;

        confirmButton.IsLocked = true;
        var request = new RequestCouponClass { userID = DataManager.GetUserID(), couponNo = code };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestCoupon, request.ToJson());
    }

    /// <summary>
    /// Sends the rewards of a coupon to the player's mail box, after the server has accepted the coupon. This is only necessary for one type of coupon. For all
    /// others, the server sends the rewards itself.
    /// </summary>
    /// <returns>Whether the game has sent rewards.</returns>
    internal static bool TrySendRewards(string? _, object answer)
    {
        const int typeRewardedByGame = 1;
        bool mustSendRewards = answer is CouponResultClass { result: Ok, couponType: typeRewardedByGame };
        if (!mustSendRewards)
            return false;

        const string mailTitle = "쿠폰 보상";    // The mail box translates it.
        const long jewels = 5000;
        Util.SendMail(mailTitle, Reward.Asset(eAssetType.Jewel, jewels));
        Util.SendMail(mailTitle,
        [
            Reward.Item(eItemID.AssassinSword, eItemQuality.S),
            Reward.Item(eItemID.Bow, eItemQuality.S),
            Reward.Item(eItemID.Staff, eItemQuality.S),
        ]);
        return true;
    }
}

using static Vellicor.Protocol.eCouponResult;

namespace Vellicor.Game;

/// <summary>Takes a coupon's code and says what the server thinks of it.</summary>
public sealed class SettingCoupon : Component, iShow, iMessageBox, iWWWResult
{
    const int CodeLength = 6;

    static readonly Dictionary<eCouponResult, string> verdicts = new()
    {
        [NotTerm]  = "사용 가능한 조건에 해당되지 않습니다.",
        [NotValid] = "쿠폰 번호가 올바르지 않습니다.",
        [Expired]  = "쿠폰 유효기간이 지났습니다.",
        [Used]     = "이미 사용된 쿠폰입니다.",
        [Overlap]  = "현재 계정에 중복 사용 가능한 쿠폰이 아닙니다.",
        [Ok]       = "아이템이 우편함으로 발송되었습니다.",
    };

    const string Prompt = "{0}자리 쿠폰 번호를 입력해주세요.";

    InputField couponInput = null!;    // bound by Build
    KitButton button = null!;

    [Window(eMessageBoxType.SettingCoupon)]
    static SceneObject Build() => Kit.Window<SettingCoupon>("쿠폰 입력", (window, body) =>
    {
        body.Label(Locale.Text(Prompt, CodeLength));
        Kit.Label(body.Object, body.TakeHeight(32f), Locale.Text("예) ") + ExampleCoupon.Code, Theme.Hint, TextAlign.Centre);
        window.couponInput = body.Input("쿠폰 번호");
        window.couponInput.Submitted = window.OnClick_Ok;
        body.MainButton("쿠폰 확인", window.OnClick_Ok, button => window.button = button);
    });

    public void Show()
    {
        couponInput.Text = "";
        couponInput.Focus();
    }

    /// <summary>The next code can be typed at once.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (MessageBoxManager.Instance.IsShowInAllMessageBox(eMessageBoxType.SettingCoupon))    // a late verdict comes alone
            couponInput.Focus();
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        button.IsLocked = false;
        if (result != eServerResult.OK)
        {
            Toast.Show(eToastMessage.OccurError);
            return;
        }
        var answer = (CouponResultClass)data;
        if (answer.result == Ok)
            couponInput.Text = "";
        if (verdicts.TryGetValue(answer.result, out string? verdict))
            MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleOK, Locale.Text(verdict));
    }

    void OnClick_Ok()
    {
        if (button.IsLocked)
            return;
        SoundManager.PlayButtonClick();
        if (!TextInputRules.TryAccept(couponInput, out string code) || !TextInputRules.Check(couponInput, code.Length == CodeLength, Prompt, CodeLength))
            return;
        button.IsLocked = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestCoupon,
            new RequestCouponClass { userID = DataManager.GetUserID(), couponNo = code }.ToJson());
    }

    /// <summary>Other coupons are paid by the server.</summary>
    internal static bool Give(string? claim, object answer)
    {
        if (answer is not CouponResultClass { result: Ok, couponType: 1 })
            return false;
        const string title = "쿠폰 보상";    // the mail box translates it
        Util.SendMail(title, Reward.Asset(eAssetType.Jewel, 5000));
        Util.SendMail(title,
            [Reward.Item(eItemID.AssassinSword, eItemQuality.S), Reward.Item(eItemID.Bow, eItemQuality.S), Reward.Item(eItemID.Staff, eItemQuality.S)]);
        return true;
    }
}

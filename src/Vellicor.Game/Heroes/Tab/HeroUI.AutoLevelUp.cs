namespace Vellicor.Game;

public sealed partial class HeroUI
{
    /// <summary>Sells hours in which the party's heroes level up by themselves.</summary>
    public sealed class AutoLevelUp : Component, iShow, iMessageBox
    {
        const int SecondsOfHour = 3600;
        const float ToastTime = 2.3f;

        Label time = null!;    // bound by Build
        KitButton minus = null!;
        PriceButton start = null!;
        int hour;

        [Window(eMessageBoxType.AutoLevelUp)]
        public static SceneObject Build() => Kit.Window<AutoLevelUp>("자동 레벨업 설정", (window, body) =>
        {
            body.Text("* 자동 레벨업은 필요한 실버가 모일때 마다 순차적으로\r\n영웅의 레벨을 + 1씩 증가시킵니다.");
            body.Space(8f);
            window.BuildTime(body.Object, body.Take(72f));
            body.PriceButton("자동 레벨업 시작", eAssetType.Jewel, 0, window.OnClick_Start, button => window.start = button);
        });

        public void Show()
        {
            hour = 1;
            UpdateInfo();
            MissionManager.Instance.Point(eMissionID.HeroAutoLevelUp, start.Object);
        }

        /// <summary>The guild's research may lower it.</summary>
        public long GetNeedJewelAmount()
        {
            UserData user = DataManager.Instance.userData;
            int price = user.GetJewelAmountForAutoLevelUp(hour);
            return price - (long)MathF.Floor(price * user.userGuildData.GetMasterEffectValue(eMasterResearchType.AutoLevelUpNeedJewelDecrease));
        }

        public void OnClick_Minus() => Change(-1);
        public void OnClick_Plus() => Change(1);

        public void OnClick_Start()
        {
            SoundManager.PlayButtonClick();
            if (!Payment.Take(this, eAssetType.Jewel, GetNeedJewelAmount()))
                return;
            HeroUI.Instance.ResetAutoLevelUp();
            BuffManager.Instance.AddBuff(eBuffMenuType.AutoLevelUp, hour * SecondsOfHour, is3xSpeed: false);
            DataManager.Instance.userData.IncreaseAutoLevelUpHour(hour);
            MissionManager.Instance.Complete(eMissionID.HeroAutoLevelUp);
            Toast.Instance.Show(eToastType.NormalMessage, Locale.Text("자동 레벨업이 활성화 되었습니다."), userNo: 0, ToastTime);
            MessageBoxManager.Instance.CloseMessageBox(eMessageBoxResult.Confirm);
        }

        public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => UpdateInfo();

        void Change(int hours)
        {
            SoundManager.PlayButtonClick();
            hour = Math.Max(1, hour + hours);
            UpdateInfo();
        }

        void UpdateInfo()
        {
            time.Text = $"{hour} {Locale.Text("시간")}";
            minus.IsEnabled = hour > 1;
            start.Offer(eAssetType.Jewel, GetNeedJewelAmount());
        }

        void BuildTime(SceneObject content, Rect box)
        {
            const float button = 56f, inset = 8f, timeWidth = 110f;
            Panel row = Kit.Panel(content, "time", box);
            Kit.Plate(row.Object, new Rect(0f, 0f, box.Width, box.Height), "well");
            float plus = box.Width - inset - button, middle = plus - timeWidth, left = middle - button;
            Kit.Text(row.Object, new Rect(16f, 0f, left - 24f, box.Height), "사용 시간 설정:", Look.ValueName);
            minus = Kit.SquareButton(row.Object, new Rect(left, inset, button, button), "minus", OnClick_Minus, "button secondary");
            time = Kit.Raw(row.Object, new Rect(middle, 0f, timeWidth, box.Height), "", Look.Amount, TextAlign.Centre);
            Kit.SquareButton(row.Object, new Rect(plus, inset, button, button), "plus", OnClick_Plus, "button secondary");
        }
    }
}

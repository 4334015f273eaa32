/*
 * Sells a period of automatic level-ups for jewels. Build wires the stepper and the button to the
 * window's methods, and Show resets the choice to one hour. The shown and the charged price both
 * come from GetPrice, so they follow the same hours and discount. A click hands StartAutoLevelUp
 * to the payment as the goods, and the window closes only once that has succeeded.
 */
namespace Vellicor.Game;

public sealed partial class HeroUI
{
    /// <summary>A window that sells hours in which the party's heroes level up by themselves.</summary>
    public sealed class AutoLevelUp : Component, iShow, iWindowListener
    {
        Stepper hoursStepper = null!;    // assigned by Build
        PriceButton startButton = null!;

        [Window(eWindowType.AutoLevelUp)]
        public static SceneObject Build() => Kit.Window<AutoLevelUp>("자동 레벨업 설정", (window, body) =>
        {
            body.TranslatedLabel("* 자동 레벨업은 필요한 실버가 모일 때마다 순차적으로\r\n영웅의 레벨을 +1씩 증가시킵니다.");
            body.TranslatedLabel("* 곧 오픈할 수 있는 퀘스트에 쓸 실버는 남겨 둡니다.");
            body.Label($"* {Locale.Text(StoreInfo.HasNoEffectWithoutGameText)}");
            body.AddSpace(8f);
            window.hoursStepper = Kit.Stepper(body.Object, body.ReserveBox(Stepper.Height), "사용 시간 설정:", hours => Locale.Text("{0}시간", hours), window.UpdatePrice);
            // The price of 0 lasts only until Show calls UpdatePrice.
            window.startButton = body.PriceButton("자동 레벨업 시작", eAssetType.Jewel, price: 0, window.OnClick_Start);
        });

        public void Show()
        {
            // Keeps the product of hours and seconds in StartAutoLevelUp within an int. With 3,600
            // seconds per hour, the limit is 596,523 hours.
            const int maxHours = int.MaxValue / Util.HourSeconds;
            hoursStepper.SetValueAndLimits(1, min: 1, maxHours);
            UpdatePrice();
            MissionManager.Instance.ShowArrowIfCurrent(eMissionID.HeroAutoLevelUp, startButton.Object);
        }

        /// <summary>The price of the chosen hours in jewels, after the discount that the guild's research gives.</summary>
        public long GetPrice()
        {
            UserData user = DataManager.Instance.userData;
            long price = user.GetJewelAmountForAutoLevelUp(hoursStepper.Value);
            // The bonus is a fraction of the price, and the discount is rounded down: a price of
            // 15 with a bonus of 0.1 gives 1.5, so 1 is taken off and 14 remains.
            float discount = price * user.userGuildData.GetMasterResearchBonus(eMasterResearchType.AutoLevelUpNeedJewelDecrease);
            return price - (long)MathF.Floor(discount);
        }

        public void OnClick_Start()
        {
            SoundManager.PlayButtonClick();
            // Checked again at the click, so that no jewels are spent when no hero could gain a
            // level.
            bool canAnyHeroLevelUp = !Heroes.HasWholePartyMaxLevel;
            if (!canAnyHeroLevelUp)
                return;

            bool hasPaidAndStarted = Payment.TryBuy(this, eAssetType.Jewel, GetPrice(), giveGoods: StartAutoLevelUp);
            if (!hasPaidAndStarted)
                return;

            // Reported before closing, because the result makes HeroUI.OnResult point the arrow
            // for the current mission again.
            MissionManager.Instance.CompleteIfCurrent(eMissionID.HeroAutoLevelUp);
            Toast.Show("자동 레벨업이 활성화되었습니다.");
            this.CloseContainingWindow(eWindowResult.Confirm);
        }

        void StartAutoLevelUp()
        {
            Heroes.ResetAutoLevelUp();
            BuffManager.Instance.AddBuff(eBuffMenuType.AutoLevelUp, hoursStepper.Value * Util.HourSeconds, is3xSpeed: false);
            DataManager.Instance.userData.IncreaseAutoLevelUpHour(hoursStepper.Value);
        }

        public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => UpdatePrice();

        void UpdatePrice()
        {
            startButton.ShowPrice(eAssetType.Jewel, GetPrice(), isOffered: !Heroes.HasWholePartyMaxLevel);
            startButton.ShowCaptionOrLimit(Heroes.HasWholePartyMaxLevel, Locale.Text("자동 레벨업 시작"), "최대 레벨");
        }
    }
}

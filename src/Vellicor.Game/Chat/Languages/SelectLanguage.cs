using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The window in which the player chooses the channel of a country for the free slot in the chat's bar. Channels are named by the country's code in capital
/// letters, and the English one by "EN".
/// </summary>
public sealed class SelectLanguage : Component, iShow<string>
{
    const float ListHeight = 640f, GapX = 5f, GapY = 8f;
    const int Columns = 6;

    /// <summary>The codes of all countries, in the order in which they are shown. Countries whose languages the game speaks come first.</summary>
    const string AllCountryCodes =
        "kr,jp,cn,de,ru,br,pl,es,fr,it,in,th,dk,se,no,nl,vn,tr,ad,ae,af,ag,ai,al,am,an,ao,aq,ar,as,at,au,aw,az,ba,bb,bd,be,bf,bg,bh,bi,bj,bm,"
        + "bn,bo,bs,bt,bw,by,bz,ca,cd,cf,cg,ch,ci,ck,cl,cm,co,cr,cu,cv,cy,cz,dj,dm,do,dz,ec,ee,eg,eh,er,et,fi,fj,fm,fo,ga,gb,gd,ge,gg,gh,gi,gl,"
        + "gm,gn,gp,gq,gr,gt,gu,gw,gy,hk,hn,hr,ht,hu,id,ie,il,im,iq,ir,is,je,jm,jo,ke,kg,kh,ki,km,kn,kp,kw,ky,kz,la,lb,lc,li,lk,lr,ls,lt,lu,lv,"
        + "ly,ma,mc,md,me,mg,mh,mk,ml,mm,mn,mo,mq,mr,ms,mt,mu,mv,mw,mx,my,mz,na,nc,ne,ng,ni,np,nr,nz,om,pa,pe,pf,pg,ph,pk,pr,ps,pt,pw,py,qa,re,"
        + "ro,rs,rw,sa,sb,sc,sd,sg,si,sk,sl,sm,sn,so,sr,st,sv,sy,sz,tc,td,tg,tj,tl,tm,tn,to,tt,tv,tw,tz,ua,ug,us,uy,uz,va,vc,ve,vg,vi,vu,ws,ye,"
        + "za,zm,zw";

    static readonly string[] countryCodes = AllCountryCodes.ToUpperInvariant().Split(',');

    readonly List<FlagButton> flagButtons = [];
    ListPanel list = null!;    // assigned by Build

    KitButton confirmButton = null!;

    /// <summary>The key of the setting that remembers the country whose chat channel the player chooses here.</summary>
    string settingKey = "";
    string chosenChannel = "";

    [Window(eWindowType.SelectLanguage, HidesAssets = true)]
    static SceneObject Build() => Kit.Window<SelectLanguage>("커뮤니티 국가 채널 선택", size: WindowSize.Tall, fill: (window, body) =>
    {
        body.TranslatedLabel("추가할 국가 채널을 선택해주세요.");
        var flagPitch = new Vector2(FlagButton.Width + GapX, FlagButton.Height + GapY);
        window.list = Kit.List(body.Object, body.ReserveBox(ListHeight), flagPitch, Columns);
        window.confirmButton = body.MainButton("적용", window.OnClick_Apply);
    });

    /// <summary>Whether the community has a chat channel with this name.</summary>
    public static bool HasChannel(string channel) => channel == "EN" || HasFlag(channel);

    /// <summary>
    /// Whether there is a flag for a location. Countries have one, but the player's system may also name a region without a flag, such as 419 for Latin
    /// America.
    /// </summary>
    public static bool HasFlag(string location) => countryCodes.Contains(location.ToUpperInvariant());

    /// <summary>Offers all countries whose channels aren't in the chat's bar.</summary>
    /// <param name="settingKey">The key of the setting that remembers the country whose chat channel the player chooses.</param>
    public void Show(string settingKey)
    {
        this.settingKey = settingKey;
        chosenChannel = "";
        confirmButton.IsEnabled = false;

        list.Clear();
        flagButtons.Clear();
        foreach (string countryCode in countryCodes)
        {
            bool isOfferedAlready = ChatManager.Instance.IsInLanguageBar(countryCode);
            if (!isOfferedAlready)
                flagButtons.Add(FlagButton.Build(list.Content, countryCode, OnClick_Flag));
        }
        list.Reposition();
    }

    public void OnClick_Apply()
    {
        SoundManager.PlayButtonClick();
        World.Settings.SetText(settingKey, chosenChannel);
        this.CloseContainingWindow(eWindowResult.Confirm);
    }

    void OnClick_Flag(string channel)
    {
        SoundManager.PlayButtonClick();
        chosenChannel = channel;
        confirmButton.IsEnabled = true;
        foreach (FlagButton flag in flagButtons)
            flag.SetChosen(flag.GetChannel() == channel);
    }
}

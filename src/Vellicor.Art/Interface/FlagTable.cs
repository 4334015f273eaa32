/*
 * Holds the drawing of each flag as one row of a single constant string, so a flag is added or
 * corrected by editing text and not drawing code. The class has no logic or state: the string
 * gives no error for a misspelt part or colour, which can only show up where the rows are read and
 * drawn. A row is a two-letter code followed by parts that are painted from left to right, so the
 * ground comes first and emblems last. The rows are sorted by code and no code occurs twice; keep
 * both when adding one.
 */
namespace Vellicor.Art;

/// <summary>
/// The flags of countries as text, by the lower-case code of the country. They are simplified, because the game shows them only 22 units wide. The cloth
/// is 60 wide and 40 high, and its top left corner is the origin. Parts stand between "|"; later ones lie on top.
/// <code>
/// h rwb               horizontal stripes from top to bottom; a letter twice is a stripe twice as high
/// v rwb               vertical stripes from left to right
/// box r 0 0 30 20     a box: left, top, width and height
/// disc r 30 20 9      a disc: centre and radius; "star", "sun", "moon" and "arms" (a coat of arms) have the same numbers
/// cross w 8           a cross whose bars are 8 wide; "nordic" has its upright bar further left, "saltire" is diagonal
/// tri b 24            a triangle at the left side, 24 wide
/// rhomb y 26 16       a rhomb in the middle: half its width and half its height
/// uk 30               a Union Jack in the top left corner, 30 wide
/// line k 2 M…         an SVG path as a line, 2 wide
/// path g M…           an SVG path as an area
/// </code>
/// Colours: w white, r red, m maroon, b blue, n navy, s sky, t teal, g green, e dark green, y yellow, o orange, c brown, k black, a grey.
/// </summary>
static class FlagTable
{
    /// <summary>
    /// Stripes share the cloth evenly, and boxes laid over them must match that by hand. In "us",
    /// 13 stripes on a height of 40 are about 3.08 each, so seven take 21.54 and the blue box is
    /// 21.6 high. In "an", five letters give stripes of 8, and the blue box covers the middle one
    /// from 16 to 24. Rows without stripes, such as "na", cover the cloth with their first paths
    /// instead. Order matters: in "dm" the black cross of 4 lies on the yellow one of 8, leaving 2
    /// of yellow on either side. The closing quotes set the indentation that is cut from every row.
    /// </summary>
    public const string Rows = """
        ad  v bbyyyrr | arms r 30 20 6
        ae  h gwk | box r 0 0 15 40
        af  v krg | disc w 30 20 7 | arms k 30 20 4
        ag  h kkssww | path r M0 0L30 40 0 40zM60 0L30 40 60 40z | sun y 30 13 8
        ai  h n | uk 30 | disc w 45 20 7 | arms o 45 20 5
        al  h r | path k M30 8l4 5 10-2-4 6 4 5-8 2-2 8-4 3-4-3-2-8-8-2 4-5-4-6 10 2z
        am  h rbo
        an  h wwrww | box b 0 16 60 8 | box r 25 0 10 16 | box r 25 24 10 16 | star w 24 20 3 | star w 30 20 3 | star w 36 20 3
        ao  h rk | star y 30 17 5 | line y 2.4 M22 13a12 12 0 1 0 16 14
        aq  h s | path w M18 12l10-4 12 3 6 9-5 9-10 3-8-4-7-6z
        ar  h sws | sun y 30 20 5
        as  h n | path r M60 0L4 20 60 40z | path w M60 3L10 20 60 37z | path c M38 18l12-5-4 8 4 6-12-3z
        at  h rwr
        au  h n | uk 30 | star w 15 31 5 | star w 45 8 3 | star w 45 32 3 | star w 38 18 3 | star w 52 16 3
        aw  h ssssssysysss | star w 11 10 7 | star r 11 10 5
        az  h srg | moon w 28 20 5 | star w 35 20 3
        ba  h n | path y M18 0h36v40z | star w 14 6 3 | star w 24 16 3 | star w 34 26 3 | star w 44 36 3
        bb  v byb | path k M30 8l3 8 5-4-2 9h-4v11h-4V21h-4l-2-9 5 4z
        bd  h e | disc r 27 20 11
        be  v kyr
        bf  h rg | star y 30 20 8
        bg  h wgr
        bh  h r | path w M0 0h18l8 4-8 4 8 4-8 4 8 4-8 4 8 4-8 4 8 4-8 4H0z
        bi  h rr | path g M0 0l26 20L0 40zM60 0L34 20l26 20z | saltire w 6 | disc w 30 20 10 | star r 30 15 3 | star r 25 23 3 | star r 35 23 3
        bj  h yr | box g 0 0 24 40
        bm  h r | uk 30 | arms w 45 20 8 | arms r 45 20 5
        bn  h y | path w M0 2l60 22v8L0 10z | path k M0 10l60 22v8L0 18z | disc r 30 20 6 | moon y 30 20 4
        bo  h ryg | arms r 30 20 4
        bs  h tyt | tri k 24
        bt  h o | path y M0 0h60L0 40z | line w 5 M16 30c8 2 8-8 14-8s6-8 14-10
        bw  h sswkwss
        by  h rrg | box w 0 0 6 40 | box r 2 0 2 40
        bz  h rbbbbbbbr | disc w 30 20 11 | arms g 30 20 6
        br  h g | rhomb y 26 16 | disc n 30 20 8 | line w 1.6 M23 18c6-2 12 0 14 4
        ca  v rwwr | path r M30 8l3 6 4-2-1 8 5-3 1 4 3 1-8 6 1 3h-7v6h-2v-6h-7l1-3-8-6 3-1 1-4 5 3-1-8 4 2z
        cd  h s | path y M0 34L52 0h8v8L8 40H0z | path r M0 37L55 0h5v5L5 40H0z | star y 10 9 6
        cf  h bwgy | box r 26 0 8 40 | star y 9 5 4
        cg  h r | path g M0 0h44L0 30z | path y M44 0h16L16 40H0V30z
        ch  h r | box w 26 8 8 24 | box w 18 16 24 8
        ci  v owg
        ck  h n | uk 30 | star w 45 10 2.4 | star w 45 30 2.4 | star w 36 20 2.4 | star w 54 20 2.4 | star w 39 13 2.4 | star w 51 13 2.4 | star w 39 27 2.4 | star w 51 27 2.4
        cl  h wr | box n 0 0 20 20 | star w 10 10 6
        cm  v gry | star y 30 20 6
        cn  h r | star y 12 12 7 | star y 23 5 2.4 | star y 27 10 2.4 | star y 27 17 2.4 | star y 23 22 2.4
        co  h yybr
        cr  h bwrrwb
        cu  h bwbwb | tri r 26 | star w 9 20 5
        cv  h nnnnnnwrwnnn | star y 16 20 2 | star y 24 20 2 | star y 20 15 2 | star y 20 25 2 | star y 24 27 2 | star y 24 30 2
        cy  h w | path o M18 18l8 1 8-4 10-4-8 8-4 6-10-1z | line g 2 M22 30c4 3 12 3 16 0
        cz  h wr | tri b 28
        de  h kry
        dj  h sg | tri w 28 | star r 9 20 5
        dk  h r | nordic w 7
        dm  h e | cross y 8 | cross k 4 | disc r 30 20 9 | path g M30 14l4 6-4 7-4-7z
        do  h bbrr | path r M30 0h30v17H30z | path b M30 23h30v17H30z | path r M0 23h26v17H0z | cross w 6 | arms r 30 20 3
        dz  v gw | moon r 31 20 9 | star r 37 20 4
        ec  h yybr | arms s 30 20 7
        ee  h skw
        eg  h rwk | arms y 30 20 5
        eh  h kwg | tri r 22 | moon r 36 20 5 | star r 41 20 2.6
        er  h gs | path r M0 0l60 20L0 40z | disc y 14 20 6 | disc r 14 20 4.4
        es  h ryyr | arms r 18 20 5
        et  h gyr | disc b 30 20 10 | star y 30 20 8
        fi  h w | nordic b 9
        fj  h s | uk 30 | arms w 45 21 9 | arms r 45 16 5
        fm  h s | star w 30 9 4 | star w 30 31 4 | star w 17 20 4 | star w 43 20 4
        fo  h w | nordic b 10 | nordic r 5
        fr  v bwr
        ga  h gyb
        gb  uk 60
        gd  path g M0 0h60v40H0z | path y M0 0h60L30 20zM0 40h60L30 20z | box r 0 0 60 5 | box r 0 35 60 5 | box r 0 0 5 40 | box r 55 0 5 40 | disc r 30 20 7 | star y 30 20 6
        ge  h w | cross r 7 | cross r 7 | star r 13 8 4 | star r 47 8 4 | star r 13 32 4 | star r 47 32 4
        gg  h w | cross r 9 | cross y 4
        gh  h ryg | star k 30 20 6
        gi  h wwr | path r M20 24V12h4v4h4V8h4v8h4v-4h4v12z | path y M29 24h2v10h-2z
        gl  h wr | disc r 24 20 11 | path w M13 20a11 11 0 0 0 22 0z
        gm  h rrrwbbwggg
        gn  v ryg
        gp  h bwr | sun y 30 20 8
        gq  h gwr | tri s 14 | arms g 32 20 5
        gr  h bwbwbwbwb | box b 0 0 22 22 | box w 9 0 4 22 | box w 0 9 22 4
        gt  v sws | arms g 30 20 5
        gu  h n | arms s 30 20 11 | path g M29 14h2v12h-2zM24 14c4-4 8-4 12 0z | line r 2 M1 1h58v38H1z
        gw  h yg | box r 0 0 20 40 | star k 10 20 6
        gy  h g | path w M0 0l60 20L0 40z | path y M0 2l56 18L0 38z | path k M0 0l30 20L0 40z | path r M0 3l26 17L0 37z
        hk  h r | star w 30 20 12 | star r 30 20 4
        hn  h bwb | star b 30 20 2.6 | star b 22 17 2.6 | star b 38 17 2.6 | star b 22 23 2.6 | star b 38 23 2.6
        hr  h rwb | arms r 30 20 8 | path w M25 15h5v5h-5zM30 20h5v5h-5z
        ht  h br | box w 22 14 16 12 | arms g 30 20 4
        hu  h rwg
        id  h rw
        ie  v gwo
        il  h wbwwwwwbw | line b 1.8 M30 12l7 12H23zM30 28l7-12H23z
        im  h r | line w 4 M30 20V9l7-2M30 20l10 6 5-5M30 20l-10 6-1 7
        in  h owg | disc n 30 20 5.6 | disc w 30 20 4 | disc n 30 20 1.4
        iq  h rwk | path g M18 18h4v5h-4zM26 17h8v6h-8zM38 18h4v5h-4z
        ir  h gwr | path r M30 14c4 4 4 9 0 12-4-3-4-8 0-12z
        is  h b | nordic w 10 | nordic r 5
        it  v gwr
        je  h w | saltire r 5 | arms r 30 7 4
        jm  path g M0 0h60v40H0z | path k M0 0l30 20L0 40zM60 0L30 20l30 20z | saltire y 7
        jo  h kwg | tri r 30 | star w 10 20 4
        jp  h w | disc r 30 20 11
        ke  h kkwrrwgg | arms r 30 20 8 | line w 1.6 M22 30L38 10M38 30L22 10
        kg  h r | sun y 30 20 11 | disc r 30 20 5 | disc y 30 20 3.6
        kh  h brrb | path w M18 27v-7h3v-4h3v4h4v-8h4v8h4v-4h3v4h3v7z
        ki  h rb | sun y 30 18 9 | path b M0 22h60v18H0z | line w 2 M0 25q7.5-3 15 0t15 0 15 0 15 0M0 32q7.5-3 15 0t15 0 15 0 15 0
        km  h ywrb | tri g 28 | moon w 9 20 7
        kn  h gr | path y M0 40L48 0h12L12 40z | path k M2 40L52 0h8v4L14 40z | star w 22 25 4 | star w 40 12 4
        kp  h bwrrrwb | disc w 20 20 7 | star r 20 20 6
        kr  h w | disc r 30 20 9 | path b M21 20a4.5 4.5 0 0 0 9 0a4.5 4.5 0 0 1 9 0a9 9 0 0 1-18 0z | line k 1.6 M7 12l5-7M9.6 13.6l5-7M12.2 15.2l5-7M53 12l-5-7M50.4 13.6l-5-7M47.8 15.2l-5-7M7 28l5 7M9.6 26.4l5 7M12.2 24.8l5 7M53 28l-5 7M50.4 26.4l-5 7M47.8 24.8l-5 7
        kw  h gwr | path k M0 0l16 13v14L0 40z
        ky  h n | uk 30 | disc w 45 20 8 | arms r 45 20 6
        kz  h s | sun y 30 18 8 | line y 2 M20 28c6 4 14 4 20 0 | line y 2 M4 3v34
        la  h rbbr | disc w 30 20 7
        lb  h rwwr | path g M30 10l8 8h-4l6 6h-8v5h-4v-5h-8l6-6h-4z
        lc  h s | path w M30 6l11 28H19z | path k M30 10l9 24H21z | path y M30 22l11 12H19z
        li  h br | path y M12 14V8l3 3 3-4 3 4 3-3v6z
        lk  h y | box g 4 4 8 32 | box o 12 4 8 32 | box m 23 4 33 32 | path y M32 28V16l6-4 6 4v4l4 2-4 2v6h-4v-4h-4v2z
        lr  h rwrwrwrwrwr | box n 0 0 18 18 | star w 9 9 6
        ls  h bwg | path k M30 14l5 10H25z
        lt  h ygr
        lu  h rws
        lv  h mmwmm
        ly  h rkkg | moon w 28 20 5 | star w 35 20 3
        ma  h r | star g 30 20 9 | star r 30 20 4
        mc  h rw
        md  v byr | arms c 30 20 7
        me  h r | line y 3 M1 1h58v38H1z | path y M30 10l4 4 8-2-3 8-5 4-4 7-4-7-5-4-3-8 8 2z
        mg  h rg | box w 0 0 20 40
        mh  h b | path o M0 40L60 4v8z | path w M0 40l60-28v9z | star w 14 12 8
        mk  h r | path y M0 0h9l21 16L51 0h9L36 20l24 20h-9L30 24 9 40H0l24-20zM26 0h8l-4 14zM26 40h8l-4-14zM0 16l22 4-22 4zM60 16l-22 4 22 4z | disc r 30 20 7 | disc y 30 20 5.6
        ml  v gyr
        mm  h ygr | star w 30 20 12
        mn  v rbr | path y M7 14h6v14H7zM10 6l3 5H7z
        mo  h g | path w M30 14c6 2 8 8 8 12H22c0-4 2-10 8-12z | star y 30 8 3
        mq  h b | box w 27 0 6 40 | box w 0 17 60 6
        mr  h rggggggr | line y 3 M19 17c4 10 18 10 22 0 | star y 30 14 4
        ms  h n | uk 30 | arms s 45 20 7 | path k M44 15h2v10h-2z
        mt  v wr | path a M9 6h4v4h4v4h-4v4H9v-4H5v-4h4z
        mu  h rbyg
        mv  h r | box g 12 9 36 22 | moon w 31 20 7
        mw  h krg | sun r 30 9 6
        mx  v gwr | path c M27 16c4-4 8 0 6 4l2 4-6 2-4-3z
        my  h rwrwrwrwrwrwrw | box n 0 0 30 22 | moon y 12 11 7 | star y 20 11 5
        mz  h ggwkkwyy | tri r 26 | star y 9 20 5
        na  path b M0 0h60L0 40z | path g M60 0v40H0z | path w M0 32L48 0h12v8L12 40H0z | path r M0 36L54 0h6v4L6 40H0z | sun y 13 11 7
        nc  h brg | disc y 22 20 9 | path k M21 12h2v16h-2z
        ne  h owg | disc o 30 20 5
        ng  v gwg
        ni  h bwb | path g M30 15l5 8H25z
        nl  h rwb
        no  h r | nordic w 9 | nordic n 4.5
        np  h w | path b M12 1l34 17H28l20 21H12z | path r M15 6l21 10.5H21L41 36H15z | moon w 21 13 3 | star w 21 27 4
        nr  h nnnnynnnn | star w 16 29 6
        nz  h n | uk 30 | star w 45 8 3 | star w 45 32 3.4 | star w 38 17 3 | star w 52 15 3 | star r 45 8 2 | star r 45 32 2.2 | star r 38 17 2 | star r 52 15 2
        om  h wrg | box r 0 0 16 40 | arms w 8 7 4
        pa  h wr | box r 30 0 30 20 | box b 0 20 30 20 | box w 30 20 30 20 | star b 15 10 5 | star r 45 30 5
        pe  v rwr
        pf  h rwwr | disc y 30 20 7 | path b M23 20h14a7 7 0 0 1-14 0z
        pg  path k M0 0v40h60z | path r M0 0h60v40z | star w 12 24 3 | star w 20 30 3 | star w 12 34 3 | path y M36 10l10-3-2 7 4 4-9 1z
        ph  h br | tri w 32 | sun y 10 20 6
        pk  h e | box w 0 0 15 40 | moon w 37 20 9 | star w 43 15 4
        pl  h wr
        pr  h rwrwr | tri b 28 | star w 9 20 5
        ps  h kwg | tri r 20
        pt  v ggrrr | disc y 24 20 8 | arms r 24 20 5
        pw  h s | disc y 27 20 10
        py  h rwb | disc y 30 20 5 | disc w 30 20 3.4 | star y 30 20 3
        qa  h m | path w M0 0h16l7 2.2-7 2.2 7 2.2-7 2.2 7 2.2-7 2.2 7 2.2-7 2.2 7 2.2-7 2.2 7 2.2-7 2.2 7 2.2-7 2.2 7 2.2-7 2.2 7 2.2-7 2.6H0z
        re  h b | path r M10 40l20-22 20 22z | path y M30 18L0 6v6zM30 18L20 0h6zM30 18L40 0h-6zM30 18L60 6v6z
        ro  v byr
        rs  h rbw | arms r 21 18 6
        ru  h wbr
        rw  h ssyg | sun y 49 9 6
        sa  h e | path w M14 13h32v7H14zM16 26h26v-2l4 3-4 3v-2H16z
        sb  path b M0 0h60L0 40z | path g M60 0v40H0z | path y M0 36L54 0h6v4L6 40H0z | star w 8 6 2.4 | star w 18 6 2.4 | star w 13 11 2.4 | star w 8 16 2.4 | star w 18 16 2.4
        sc  h b | path y M0 40L20 0h20z | path r M0 40L40 0h20v13z | path w M0 40l60-27v14z | path g M0 40l60-13v13z
        sd  h rwk | tri g 20
        se  h b | nordic y 8
        sg  h rw | moon w 13 10 7 | star w 20 10 4
        si  h wbr | arms b 17 13 6
        sk  h wbr | arms r 20 20 9 | path w M19 13h2v4h4v2h-4v8h-2v-8h-4v-2h4z
        sl  h gwb
        sm  h ws | arms g 30 20 6
        sn  v gyr | star g 30 20 6
        so  h s | star w 30 20 10
        sr  h ggwrrrwgg | star y 30 20 6
        st  h gyyg | tri r 14 | star k 28 20 5 | star k 44 20 5
        sv  h bwb | disc g 30 20 5 | disc y 30 20 3
        sy  h rwk | star g 20 20 4.4 | star g 40 20 4.4
        sz  h byrrrryb | arms k 30 20 8 | path w M30 12c4 0 8 4 8 8s-4 8-8 8z
        tc  h n | uk 30 | arms y 45 20 8
        td  v nyr
        tg  h gygyg | box r 0 0 24 24 | star w 12 12 7
        th  h rwbbwr
        tj  h rrwwwgg | path y M25 22l-2-6 4 3 3-5 3 5 4-3-2 6z
        tl  h r | tri y 36 | tri k 26 | star w 9 20 6
        tm  h g | box m 7 0 10 40 | line y 1.6 M12 4v32 | moon w 27 10 6 | star w 33 8 2.4 | star w 34 13 2.4
        tn  h r | disc w 30 20 11 | moon r 30 20 7 | star r 34 20 4
        to  h r | box w 0 0 28 20 | path r M11 4h6v4h4v5h-4v4h-6v-4H7V8h4z
        tr  h r | moon w 25 20 10 | star w 38 20 5
        tt  h r | path w M0 0h20l40 40H40z | path k M3 0h14l40 40H43z
        tv  h s | uk 30 | star y 36 32 3 | star y 42 26 3 | star y 48 30 3 | star y 46 20 3 | star y 53 12 3 | star y 54 22 3
        tw  h r | box n 0 0 30 20 | sun w 15 10 8
        tz  path g M0 0h60L0 40z | path s M60 0v40H0z | path y M0 28L42 0h18v12L18 40H0z | path k M0 32L48 0h12v8L12 40H0z
        ua  h by
        ug  h kyrkyr | disc w 30 20 7 | path r M28 14l5 3-1 5 2 5h-5l-2-6z
        us  h rwrwrwrwrwrwr | box n 0 0 26 21.6 | star w 5 5 2.4 | star w 13 5 2.4 | star w 21 5 2.4 | star w 9 10.8 2.4 | star w 17 10.8 2.4 | star w 5 16.6 2.4 | star w 13 16.6 2.4 | star w 21 16.6 2.4
        uy  h wbwbwbwbw | box w 0 0 22 22 | sun y 11 11 8
        uz  h sssrwwwrggg | moon w 10 6 5 | star w 20 5 2 | star w 26 5 2 | star w 26 9 2
        va  v yw | path y M42 12h6v4h-6zM44 16h2v12h-2z | line r 2 M40 28l10-10
        vc  v byyg | path g M30 10l5 6-5 6-5-6zM22 19l5 6-5 6-5-6zM38 19l5 6-5 6-5-6z
        ve  h ybr | star w 20 21 2 | star w 25 18.4 2 | star w 30 17.4 2 | star w 35 18.4 2 | star w 40 21 2
        vg  h n | uk 30 | arms g 45 20 8 | path w M44 15h2v10h-2z
        vi  h w | path y M30 10l5 4 10-3-4 8-6 3-5 8-5-8-6-3-4-8 10 3z | arms r 30 21 5
        vn  h r | star y 30 20 11
        vu  h rg | path k M0 0l26 20L0 40z | line y 5 M0 0l26 20h34M0 40l26-20 | line k 2 M2 0l26 20h32M2 40l26-20 | disc y 8 20 4
        ws  h r | box n 0 0 30 20 | star w 15 4 2.6 | star w 9 9 2.6 | star w 21 8 2.6 | star w 15 16 3 | star w 18 11 1.8
        ye  h rwk
        za  h rrwgwbb | path w M0 0h8l24 16v8L8 40H0z | path g M0 0l28 17v6L0 40z | path y M0 6l20 14L0 34z | path k M0 10l15 10L0 30z
        zm  h g | box r 42 18 6 22 | box k 48 18 6 22 | box o 54 18 6 22 | path o M43 12l8-4 8 4-8 2z
        zw  h gyrkryg | tri w 28 | star r 9 20 6 | path y M7 16l5 2-1 6H7z
        """;
}

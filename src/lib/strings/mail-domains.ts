export interface MailDomains {
  /** Last labels of internet names. */
  endings: ReadonlySet<string>
  /** Mail services that so many people use that their names are often misspelt. */
  services: ReadonlySet<string>
}

const words = (text: string) => new Set(text.trim().split(/\s+/))

export const MAIL_DOMAINS: MailDomains = {
  endings: words(`
    ac ad ae af ag ai al am ao aq ar as at au aw ax az ba bb bd be bf bg bh bi bj bm bn bo br bs bt bv
    bw by bz ca cc cd cf cg ch ci ck cl cm cn co cr cu cv cw cx cy cz de dj dk dm do dz ec ee eg er es
    et eu fi fj fk fm fo fr ga gb gd ge gf gg gh gi gl gm gn gp gq gr gs gt gu gw gy hk hm hn hr ht hu
    id ie il im in io iq ir is it je jm jo jp ke kg kh ki km kn kp kr kw ky kz la lb lc li lk lr ls lt
    lu lv ly ma mc md me mg mh mk ml mm mn mo mp mq mr ms mt mu mv mw mx my mz na nc ne nf ng ni nl no
    np nr nu nz om pa pe pf pg ph pk pl pm pn pr ps pt pw py qa re ro rs ru rw sa sb sc sd se sg sh si
    sj sk sl sm sn so sr ss st su sv sx sy sz tc td tf tg th tj tk tl tm tn to tr tt tv tw tz ua ug uk
    us uy uz va vc ve vg vi vn vu wf ws ye yt za zm zw
    com org net edu gov mil int arpa info biz name pro mobi asia cat coop jobs museum tel travel aero
    post xxx africa academy agency app art bio blog bzh cafe camp care center church city cloud club
    coach codes community company consulting cool dev design digital direct earth education email
    energy engineering events expert family fan farm fashion finance fit foundation fun fund gallery
    games garden global gmbh green group guide guru health help homes host house immo inc ink
    international kitchen land law legal life link live llc lol london love ltd mail market media
    menu moe money network news ngo ninja one ong online page paris partners photo photography pics
    place plus press productions pub quebec rehab ren report rest restaurant review rocks run sale
    salon school science services shop show site ski social software solutions space sport store
    studio style support swiss systems team tech technology tips today tools top tours town trade
    training university vet video vip vision wien wiki work works world wtf xyz yoga zone test
  `),
  services: words(`
    gmail.com googlemail.com yahoo.com yahoo.fr ymail.com rocketmail.com hotmail.com hotmail.fr
    hotmail.es outlook.com outlook.fr outlook.es live.com live.fr msn.com icloud.com me.com mac.com
    aol.com proton.me protonmail.com mail.com email.com gmx.com gmx.de gmx.net gmx.fr web.de
    orange.fr wanadoo.fr free.fr sfr.fr laposte.net bbox.fr menara.ma libero.it
  `),
}

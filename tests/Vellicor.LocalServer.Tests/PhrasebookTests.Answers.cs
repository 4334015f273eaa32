namespace Vellicor.LocalServer.Tests;

public partial class PhrasebookTests
{
    /// <summary>
    /// For each language, named by a country, texts that a player may write, and the answer to them. A slash stands between texts with the same answer.
    /// </summary>
    const string ExpectedAnswers = """
        BR
        nothing: Nossa guilda é a melhor / Que dia difícil / Trabalho até amanhã / Foi uma boa noite de sono / Fui ao mercado
        nothing: Falou com ele ontem / Valeu a pena esperar / Estou travado no trânsito / Já renasci ontem / O reforço falhou de novo
        nothing: Que beleza de dia / Não, obrigado, já comi / Alguém vai ver o jogo? / De onde vocês são? / Atravessei a cidade toda
        nothing: No fundo é simples / E aí ele caiu da cadeira / A guerra de guildas foi divertida
        polite: Boa noite! / Boa noite, galera / kkkkk
        rebirth: Quando vale a pena renascer?
        reinforcing: Como reforço acima de +5? / Por que o reforço sempre falha?
        guild: como entro numa guilda? / Onde fica a guilda?
        stuck: Travei na fase 300 / Travei
        question: Como consigo gemas através da loja? / onde compro poções
        CN
        nothing: 我们公会最强 / 今天太难了 / 昨晚十点就睡了 / 早饭吃了面条 / 晚上好冷啊 / 你好厉害 / 大家好强 / 路上卡住了 / 昨天转生了 / 强化又失败了 / 昨天花了88元 / 打到233关了 / 有人看球吗？ / 你们是哪里人？
        nothing: 公会今天好安静 / 有人饿吗 / 祝你好运 / 你们在干嘛？
        polite: 晚安 / 大家晚上好 / 哈哈哈
        rebirth: 什么时候转生比较好？ / 现在要转生吗
        reinforcing: 怎么强化到+5以上 / 强化为什么老失败？
        guild: 怎么加入公会 / 公会在哪？
        stuck: 卡关了 / 卡在300关了
        question: 钻石怎么获得 / pvp怎么玩
        DE
        nothing: Unsere Gilde ist die beste / Ich hatte einen guten Tag / Die Gilde hat gewonnen / Ich stecke im Stau fest
        nothing: Ich hänge die Wäsche auf / Ich brauche bis morgen / Nein danke, ich bin satt / Wiedergeburt ist geschafft
        nothing: Verstärken hat wieder nicht geklappt / Schaut jemand heute das Spiel? / Woher kommt ihr? / Ich schaffe das heute nicht mehr
        nothing: Wie läuft es in der Gilde? / Der Gildenkampf war lustig / Hat jemand Hunger? / Was macht ihr so? / Habt ihr gut geschlafen?
        nothing: Schwer zu sagen
        polite: Gute Nacht zusammen / Vielen Dank! / haha
        rebirth: Wann lohnt sich die Wiedergeburt? / was passiert bei der wiedergeburt
        reinforcing: Wie verstärke ich über +5? / Warum klappt das Verstärken nie?
        guild: wie komme ich in eine gilde / Wo ist die Gilde?
        stuck: Ich hänge bei Etappe 300 / Ich komme nicht weiter
        question: wo gibt es tränke / was bringen artefakte
        DK
        nothing: Vores laug er det bedste / Sikke en svær dag / Jeg sov godt i nat / Jeg havde en god aften / Jeg sidder fast i trafikken
        nothing: Døren sidder fast / Nej tak, jeg er mæt / Min genfødsel er klaret / Forstærkning mislykkedes igen / Er du helt sikker?
        nothing: Ser nogen kampen i aften? / Hvor kommer I fra? / Er der nogen her der laver mad? / Det svære er at stå op / Er nogen sultne?
        nothing: Svært at sige / Hvad laver I? / Vi tabte laugskampen
        polite: Godnat allesammen / Godaften! / haha
        rebirth: Hvornår skal man tage en genfødsel?
        reinforcing: Hvordan forstærker jeg over +5? / Hvorfor mislykkes forstærkning altid?
        guild: hvordan kommer jeg med i et laug? / Hvor er mit laug?
        stuck: Jeg sidder fast / jeg sidder fast på bane 300
        question: Hvilket sværd er bedst? / hvor finder jeg juveler
        EN
        nothing: Our guild is the best / I'm confused today / I got promoted at work / That was a hard day / I had a good day
        nothing: My morning was rough / Glad I could help / We found a new guild master / Stuck in traffic again / I'm stuck at work
        nothing: My rebirth went well / Reinforcing failed again / No thanks, I'm full / I won thanks to the potion
        nothing: Is anybody watching the match tonight? / Where are you from? / I can see you're strong / You can't beat a good coffee
        polite: Good night everyone / Hi guys / hahaha
        rebirth: When should I rebirth? / is rebirth worth it?
        reinforcing: How do I reinforce past +5? / What's the anvil for?
        guild: how do i join a guild / Where's the guild?
        stuck: Hi, I can't beat stage 250 / can't get past 250
        question: I'm confused, where do I get gems? / Hello everyone! which hero is best? / where can i sell gear
        ES
        nothing: Nuestro gremio es el mejor / Qué día tan difícil / Trabajo hasta mañana / Me voy de vacaciones el lunes
        nothing: Buenas noticias: ganamos / Estoy atascado en el tráfico / No, gracias, ya cené / Ya renací ayer / El refuerzo falló otra vez
        nothing: Gané gracias a la poción / ¿Alguien ve el partido? / ¿De dónde son? / No puedo pasar por tu casa / Ayuda mucho dormir bien
        nothing: La guerra de gremios estuvo divertida / ¿Alguien tiene hambre? / Es difícil de decir / No puedo dormir
        polite: ¡Buenas noches! / ¡Hola a todos! / jajaja
        rebirth: ¿Cuándo conviene renacer?
        reinforcing: ¿Cómo refuerzo más de +5? / ¿Por qué siempre falla el refuerzo?
        guild: cómo entro en un gremio? / ¿Dónde está el gremio?
        stuck: Estoy atascado / estoy atascado en la fase 300
        question: ¿Dónde consigo gemas? / ¿Qué héroe es el mejor?
        FR
        nothing: Notre guilde est la meilleure / Quelle journée difficile / J'ai passé une bonne nuit / Je travaille jusqu'à demain
        nothing: Il n'y a plus de café / Ça va être long / Ça va mieux / Je suis coincé dans les bouchons / La porte est bloquée
        nothing: Non merci, j'ai mangé / Ma renaissance est faite / Le renforcement a encore raté / Quelqu'un regarde le match ?
        nothing: Vous venez d'où ? / Comment va la guilde ? / La guerre de guilde était marrante / Quelqu'un a faim ? / Vous faites quoi ?
        polite: Bonne nuit à tous / Bonsoir ! / mdr
        rebirth: Quand faire une renaissance ?
        reinforcing: Comment renforcer après +5 ? / Pourquoi le renforcement rate toujours ?
        guild: comment rejoindre une guilde / Où est la guilde ?
        stuck: Je suis bloqué / J'arrive pas à passer l'étape 120
        question: Comment débloquer la mine ? / où trouver des gemmes / où je trouve des élixirs
        ID
        nothing: Guild kita paling hebat / Hari ini susah banget / Hujan sampai besok / Malam minggu di rumah aja / Lagi mentok di kantor
        nothing: Reinkarnasiku lancar / Perkuatan gagal lagi / Ada yang nonton bola? / Kalian dari mana? / Guild mana yang menang?
        nothing: Ada orang jualan bakso / Dia tolong ibunya / Ada yang lapar? / Susah dijelaskan / Lagi ngapain? / Kita kalah perang guild
        nothing: Guild butuh orang / Siapa yang online?
        polite: Selamat malam / Malam semua / wkwkwk
        rebirth: Kapan enaknya reinkarnasi?
        reinforcing: Gimana cara perkuat di atas +5? / Kenapa perkuat gagal terus?
        guild: gimana cara masuk guild / Guild di mana?
        stuck: Mentok / mentok di stage 300
        question: Hero mana yang paling bagus? / cara dapat permata
        IT
        nothing: La nostra gilda è la migliore / Che giornata difficile / Rimandiamo tutto a domani / È andato tutto bene
        nothing: Stasera ci vediamo un film / Ho passato una buona notte / Sono bloccato al lavoro / No grazie, ho già mangiato
        nothing: Il rinforzo è fallito di nuovo / Ero stanco, vero? / Qualcuno guarda la partita? / Di dove siete? / Un aiuto fa sempre piacere
        nothing: Qualcuno ha fame? / Non riesco a dormire / Difficile a dirsi / Che fate? / Abbiamo perso la battaglia di gilda
        polite: Buonanotte a tutti / Buonasera! / ahahah
        rebirth: Quando conviene la rinascita?
        reinforcing: Come rinforzo oltre +5? / Perché il rinforzo fallisce sempre?
        guild: come si entra in una gilda? / Dov'è la gilda?
        stuck: Sono bloccato / sono bloccato alla fase 300
        question: Come si sblocca la miniera? / dove trovo le gemme
        JP
        nothing: うちのギルドは最高 / 明日はおやすみです / 元気が出た / いやあ疲れた / 昨日転生しました / 強化また失敗した / 鼻が詰まってる / 弟に勝てない / 誰か試合見てる？ / みんなどこに住んでるの？ / 庭の草が伸びた / 宿題が難しい
        nothing: お腹すいた人いる？ / 難しいところだね / 何してるの？ / ギルド戦負けた / ギルドに人が足りない / 誰がオンライン？
        polite: おやすみなさい / 草 / www
        rebirth: いつ転生すればいいですか？
        reinforcing: +5より上に強化するにはどうすれば？ / なんで強化はいつも失敗するの？
        guild: ギルドに入りたいです / ギルドはどこですか
        stuck: ステージ300で詰まった / 詰まりました
        question: この素材はどこで落ちますか？ / 太陽草はどこですか？ / どの英雄が強いですか
        KR
        nothing: 우리 길드가 최고예요 / 오늘 힘들었어요 / 하이라이트 봤어요 / 반가운 소식이네요 / 가족들이랑 잘 지내고 왔어요 / 차가 막혔어요 / 어제 환생했어요 / 강화 또 실패했어요 / 축구 보는 사람 있어요? / 다들 어디 살아요?
        nothing: 숙제가 어려워요 / 바이올린 배우고 있어요 / 배고픈 사람? / 다들 뭐 해요? / 길드전 졌어요 / 길드에 사람이 부족해요 / 누가 접속 중이에요? / 오늘 어땠어요?
        polite: 안녕히 주무세요 / 안녕하세요~ / ㅋㅋㅋㅋ
        rebirth: 환생은 언제 해요? / 환생 지금 해도 되나요
        reinforcing: +5 넘게 강화 어떻게 해요 / 강화는 왜 자꾸 실패해요?
        guild: 길드 어떻게 가입해요 / 길드는 어디 있나요?
        stuck: 300 스테이지에서 막혔어요 / 막혔어요
        question: 보석은 어디서 얻어요? / 어떤 영웅이 제일 좋아요?
        NL
        nothing: Ons gilde is het beste / Ik werk tot morgen / Ik had een goede avond / De deur zit vast / Ik zit vast in de file
        nothing: Nee bedankt, ik heb al gegeten / Dat weet ik vast en zeker / Gewonnen dankzij mijn tank / Mijn wedergeboorte is klaar
        nothing: Versterken mislukte weer / Kijkt er iemand naar de wedstrijd? / Waar komen jullie vandaan? / Is dit mijn beurt?
        nothing: Is er iemand hier die kookt? / Heeft iemand honger? / Moeilijk te zeggen / Wat doen jullie? / We hebben de gildestrijd verloren
        polite: Welterusten allemaal / Goedenavond! / haha
        rebirth: Wanneer doe ik een wedergeboorte?
        reinforcing: Hoe versterk ik boven +5? / Waarom mislukt versterken altijd?
        guild: hoe kom ik in een gilde / Waar is het gilde?
        stuck: Ik zit vast / ik kom niet voorbij etappe 120
        question: Waar vind ik juwelen? / Welke held is het beste?
        NO
        nothing: Lauget vårt er best / For en vanskelig dag / Vi må ha det gøy / Jeg våknet midt på natta / Jeg hadde en god dag
        nothing: Jeg står fast i køen / Døra sitter fast / Nei takk, jeg er mett / Gjenfødselen gikk fint / Forsterkningen mislyktes igjen
        nothing: Ser noen på kampen i kveld? / Hvor kommer dere fra? / Er det noen her som lager mat? / Jeg har fast jobb / Prisene øker
        nothing: Er noen sultne? / Vanskelig å si / Hva gjør dere?
        polite: God natt alle sammen / God kveld! / haha
        rebirth: Når bør jeg ta gjenfødsel?
        reinforcing: Hvordan forsterker jeg over +5? / Hvorfor mislykkes forsterkning alltid?
        guild: hvordan blir jeg med i et laug? / Hvor er lauget?
        stuck: Jeg står fast / jeg står fast på brett 300
        question: Hvilken helt er best? / hvor finner jeg juveler
        PL
        nothing: Nasza gildia jest najlepsza / Co za trudny dzień / Mam czas do jutra / Nic nowego na razie / To był dobry wieczór
        nothing: Utknąłem w korku / Nie, dzięki, już jadłem / Wygrałem dzięki eliksirowi / Dostałem awans w pracy / Odrodzenie zrobione
        nothing: Wzmocnienie znowu się nie udało / Ktoś ogląda dziś mecz? / Skąd jesteście? / Jest tu ktoś, kto gotuje? / Ktoś głodny?
        nothing: Trudno powiedzieć / Nie mogę spać / Co robicie?
        polite: Dobranoc wszystkim / Dobry wieczór! / haha
        rebirth: Kiedy warto zrobić odrodzenie?
        reinforcing: Jak wzmocnić powyżej +5? / Czemu wzmacnianie zawsze się nie udaje?
        guild: jak dołączyć do gildii? / Gdzie jest gildia?
        stuck: Utknąłem / utknęłam na etapie 300
        question: Gdzie znajdę diamenty? / Który bohater jest najlepszy?
        RU
        nothing: Наша гильдия лучшая / Ничего нового пока / Пока не знаю / Работаю до завтра / Я застрял в пробке / Лифт застрял
        nothing: Нет, спасибо, я поел / Победил благодаря зелью / Мне повысили зарплату / Перерождение прошло хорошо / Усиление опять не удалось
        nothing: Кто смотрит матч? / Вы откуда? / Сложность мне нравится / Есть кто умеет готовить? / У меня мечта о море, а у вас?
        nothing: Кто голодный? / Сложно сказать
        polite: Всем пока! / Спокойной ночи / хахаха
        rebirth: Когда лучше делать перерождение?
        reinforcing: Как усилить выше +5? / Почему усиление всегда не удаётся?
        guild: как вступить в гильдию? / Где гильдия?
        stuck: Я застрял / застряла на этапе 300
        question: Какие герои пока лучше? / где взять алмазы
        SE
        nothing: Vårt gille är bäst / Jag sov gott i natt / Jag hade en god kväll / Jag sitter fast i trafiken / Dörren har fastnat
        nothing: Nej tack, jag är mätt / Vi vann tack vare helaren / Återfödelsen gick bra / Förstärkningen misslyckades igen
        nothing: Har ni städat idag? / Ser någon matchen ikväll? / Var kommer ni ifrån? / Är det någon här som lagar mat? / Jag har fast jobb
        nothing: Är någon hungrig? / Svårt att säga / Vad gör ni? / Vi förlorade gilleskampen
        polite: God natt allihop / God kväll! / haha
        rebirth: När ska man ta återfödelse?
        reinforcing: Hur förstärker jag över +5? / Varför misslyckas förstärkning alltid?
        guild: hur går man med i ett gille? / Var är gillet?
        stuck: Jag sitter fast / Jag klarar inte bana 120
        question: Vilken hjälte är bäst? / var hittar jag juveler
        TH
        nothing: กิลด์เราเก่งที่สุด / อยากกินข้าว / เมื่อคืนฝันดีมาก / วันนี้สบายดี / จุติเสร็จแล้ว / ตีบวกพลาดอีกแล้ว / มีใครดูบอลไหม
        nothing: เขาอธิบายดีมาก / งานยากมาก / ผ่านด่าน 555 แล้ว / มีใครหิวไหม / พูดยาก / ทำอะไรกันอยู่ / อยากได้ซิลเวอร์ / กิลด์เราแพ้
        polite: ฝันดีทุกคน / สวัสดีครับ / 5555
        rebirth: ควรจุติตอนไหน? / ควรจุติไหม
        reinforcing: ตีบวกเกิน +5 ยังไง / ทำไมตีบวกพลาดตลอด?
        guild: เข้ากิลด์ยังไง / กิลด์อยู่ที่ไหน
        stuck: ติดด่าน 300 / ผ่านด่าน 120 ไม่ได้
        question: อยากได้เพชร ทำยังไง / ฮีโร่ไหนดีที่สุด?
        TR
        nothing: Loncamız en iyisi / Zorunda kaldım / Arkadaşlarla takıldım / Trafikte takıldım / Dün yeniden doğdum / Güçlendirme yine olmadı
        nothing: İşte terfi aldım / Maçı izleyen var mı? / Nerelisiniz? / Masanın altında mı? / Örsan da burada mı? / Aç olan var mı?
        nothing: Söylemesi zor / Ne yapıyorsunuz? / Lonca savaşını kaybettik / Loncaya adam lazım / Kim çevrimiçi? / Günün nasıl geçti?
        polite: İyi geceler / İyi akşamlar! / hahaha
        rebirth: Ne zaman yeniden doğmalıyım?
        reinforcing: +5 üstüne nasıl güçlendiririm? / Güçlendirme neden hep başarısız?
        guild: Loncaya nasıl katılırım? / lonca nerede?
        stuck: Takıldım / 300. aşamada takıldım
        question: Hangi kahraman en iyisi? / elmas nereden alınır
        VN
        nothing: Bang mình mạnh nhất / Tối qua ngủ ngon / Đang kẹt xe / Mình tái sinh xong rồi / Cường hóa lại xịt / Có ai xem đá bóng không?
        nothing: Mọi người ở đâu? / Mai gặp sếp / Bài toán khó quá / Con chưa chịu đi ngủ / Ai đói không? / Mọi người đang làm gì?
        nothing: Bang mình thua trận rồi / Bang cần thêm người / Ai đang online? / Hôm nay thế nào? / Sao im quá vậy?
        polite: Chúc mọi người ngủ ngon nha / Chào cả nhà / haha
        rebirth: Khi nào nên tái sinh?
        reinforcing: Làm sao cường hóa trên +5? / Sao cường hóa cứ xịt hoài?
        guild: làm sao vào bang? / Bang hội ở đâu?
        stuck: Kẹt ải 300 rồi / mình kẹt quá
        question: Nghiên cứu nào tốt nhất? / Tướng nào mạnh nhất?
        """;
}

/**
 * Turns comma-separated text into the lists of names from which made-up people are drawn. Line
 * breaks and spaces around a comma vanish with it, while a space inside a name stays, so "Ait
 * Lahcen" is one entry. A comma after the last name would add an empty one.
 */
const words = (text: string) => text.trim().split(/\s*,\s*/)

/** First names and last names, in the script that people write them in. */
export const LATIN = {
  first: words(`
    Amal, Anas, Aïcha, Ayoub, Badr, Bouchra, Chaïmae, Driss, Éloïse, Fadoua, Farid, Ghita, Hajar, Hamza,
    Hélène, Ibtissam, Imane, Jamal, Kawtar, Khadija, Khalid, Laïla, Lamiae, Loubna, Mohamed, Mounir, Naïma,
    Nabil, Othmane, Ouafae, Rachid, Rajae, Saïd, Samira, Siham, Tarik, Wafae, Yassine, Younes, Zakaria, Zoé`),
  last: words(`
    Abbadi, Ait Lahcen, Alaoui, Amrani, Bakkali, Belhaj, Benali, Benjelloun, Bennis, Berrada, Boukili,
    Bouzid, Chraïbi, Daoudi, El Amine, El Fassi, El Idrissi, El Khattabi, El Mansouri, Filali, Ghazi,
    Hajji, Hamdaoui, Iraqi, Jabri, Kabbaj, Kettani, Lahlou, Lamrani, Mekouar, Naciri, Ouazzani, Qadiri,
    Rahmouni, Saadi, Sebti, Skalli, Tahiri, Tazi, Touzani, Yacoubi, Zerouali, Ziani`),
}

/**
 * Has the same two lists as LATIN, because callers choose one script for a person and then draw
 * both names from it.
 */
export const ARABIC = {
  first: words(`
    أحمد, أمينة, إبراهيم, آمال, إيمان, أيوب, بشرى, جمال, حسن, حليمة, خديجة, خالد, رشيد, رقية, زهرة, زينب,
    سعاد, سعيد, سناء, طارق, عائشة, عبد الله, عمر, فاطمة, فؤاد, كريمة, ليلى, محمد, مريم, مصطفى, منى, نزهة,
    نور الدين, هدى, هشام, وفاء, ياسين, يوسف`),
  last: words(`
    الإدريسي, الأندلسي, أمزيان, البقالي, بنجلون, بنعلي, بنموسى, بوزيد, التازي, الجابري, الحداد, حمداوي,
    الخطابي, الدباغ, الرحموني, الزياني, السباعي, الشرايبي, الصقلي, الطاهري, العلوي, العمراني, الغازي,
    الفاسي, الفيلالي, القادري, الكتاني, لحلو, المرابط, المنصوري, الناصري, الوزاني, اليعقوبي`),
}

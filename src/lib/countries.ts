/**
 * Turns a text table into a typed list of countries, once, when the module loads. TABLE holds one
 * row for each country; it is split into lines and then at the bars, and COUNTRIES keeps the order
 * of the rows. The currency lookup builds on that list in two ways: a code leads straight to a
 * currency, and a name in one of the three languages leads to a code first. "Maroc" thus becomes
 * "ma", then "mad", and reaches callers as "MAD". A row is taken as it is written, so a new one
 * must follow the shape of its neighbours.
 */
interface Country {
  /** In small letters, as are the currencies. */
  code: string
  /**
   * Must not be empty. codeOfCountry takes a text for a known code only when a non-empty currency
   * stands behind it, and for a country given by name currencyOfCountry would hand on '' instead
   * of undefined, so that the `??` steps in resolveStoreCurrency would stop there and not go on to
   * the phone's region. Several countries can share one, as Senegal and Togo share "xof", so it
   * does not lead back to a country. Capitals are added on the way out: currencyOfCountry makes
   * "XOF" of it.
   */
  currency: string
  names: Record<'en' | 'fr' | 'ar', string>
}

/** Code, currency, and the names in English, French and Arabic: the phone's engine may know none. */
const TABLE = `
ac|shp|Ascension Island|Île de l’Ascension|جزيرة أسينشيون
ad|eur|Andorra|Andorre|أندورا
ae|aed|United Arab Emirates|Émirats arabes unis|الإمارات العربية المتحدة
af|afn|Afghanistan|Afghanistan|أفغانستان
ag|xcd|Antigua & Barbuda|Antigua-et-Barbuda|أنتيغوا وبربودا
ai|xcd|Anguilla|Anguilla|أنغويلا
al|all|Albania|Albanie|ألبانيا
am|amd|Armenia|Arménie|أرمينيا
ao|aoa|Angola|Angola|أنغولا
ar|ars|Argentina|Argentine|الأرجنتين
as|usd|American Samoa|Samoa américaines|ساموا الأمريكية
at|eur|Austria|Autriche|النمسا
au|aud|Australia|Australie|أستراليا
aw|awg|Aruba|Aruba|أروبا
ax|eur|Åland Islands|Îles Åland|جزر آلاند
az|azn|Azerbaijan|Azerbaïdjan|أذربيجان
ba|bam|Bosnia & Herzegovina|Bosnie-Herzégovine|البوسنة والهرسك
bb|bbd|Barbados|Barbade|بربادوس
bd|bdt|Bangladesh|Bangladesh|بنغلاديش
be|eur|Belgium|Belgique|بلجيكا
bf|xof|Burkina Faso|Burkina Faso|بوركينا فاسو
bg|eur|Bulgaria|Bulgarie|بلغاريا
bh|bhd|Bahrain|Bahreïn|البحرين
bi|bif|Burundi|Burundi|بوروندي
bj|xof|Benin|Bénin|بنين
bl|eur|St. Barthélemy|Saint-Barthélemy|سان بارتليمي
bm|bmd|Bermuda|Bermudes|برمودا
bn|bnd|Brunei|Brunei|بروناي
bo|bob|Bolivia|Bolivie|بوليفيا
bq|usd|Caribbean Netherlands|Pays-Bas caribéens|هولندا الكاريبية
br|brl|Brazil|Brésil|البرازيل
bs|bsd|Bahamas|Bahamas|جزر البهاما
bt|btn|Bhutan|Bhoutan|بوتان
bw|bwp|Botswana|Botswana|بوتسوانا
by|byn|Belarus|Biélorussie|بيلاروس
bz|bzd|Belize|Belize|بليز
ca|cad|Canada|Canada|كندا
cc|aud|Cocos (Keeling) Islands|Îles Cocos|جزر كوكوس (كيلينغ)
cd|cdf|Congo - Kinshasa|Congo-Kinshasa|الكونغو - كينشاسا
cf|xaf|Central African Republic|République centrafricaine|جمهورية أفريقيا الوسطى
cg|xaf|Congo - Brazzaville|Congo-Brazzaville|الكونغو - برازافيل
ch|chf|Switzerland|Suisse|سويسرا
ci|xof|Côte d’Ivoire|Côte d’Ivoire|ساحل العاج
ck|nzd|Cook Islands|Îles Cook|جزر كوك
cl|clp|Chile|Chili|تشيلي
cm|xaf|Cameroon|Cameroun|الكاميرون
cn|cny|China|Chine|الصين
co|cop|Colombia|Colombie|كولومبيا
cr|crc|Costa Rica|Costa Rica|كوستاريكا
cu|cup|Cuba|Cuba|كوبا
cv|cve|Cape Verde|Cap-Vert|الرأس الأخضر
cw|xcg|Curaçao|Curaçao|كوراساو
cx|aud|Christmas Island|Île Christmas|جزيرة كريسماس
cy|eur|Cyprus|Chypre|قبرص
cz|czk|Czechia|Tchéquie|التشيك
de|eur|Germany|Allemagne|ألمانيا
dj|djf|Djibouti|Djibouti|جيبوتي
dk|dkk|Denmark|Danemark|الدانمرك
dm|xcd|Dominica|Dominique|دومينيكا
do|dop|Dominican Republic|République dominicaine|جمهورية الدومينيكان
dz|dzd|Algeria|Algérie|الجزائر
ec|usd|Ecuador|Équateur|الإكوادور
ee|eur|Estonia|Estonie|إستونيا
eg|egp|Egypt|Égypte|مصر
eh|mad|Western Sahara|Sahara occidental|الصحراء الغربية
er|ern|Eritrea|Érythrée|إريتريا
es|eur|Spain|Espagne|إسبانيا
et|etb|Ethiopia|Éthiopie|إثيوبيا
fi|eur|Finland|Finlande|فنلندا
fj|fjd|Fiji|Fidji|فيجي
fk|fkp|Falkland Islands|Îles Malouines|جزر فوكلاند
fm|usd|Micronesia|Micronésie|ميكرونيزيا
fo|dkk|Faroe Islands|Îles Féroé|جزر فارو
fr|eur|France|France|فرنسا
ga|xaf|Gabon|Gabon|الغابون
gb|gbp|United Kingdom|Royaume-Uni|المملكة المتحدة
gd|xcd|Grenada|Grenade|غرينادا
ge|gel|Georgia|Géorgie|جورجيا
gf|eur|French Guiana|Guyane française|غويانا الفرنسية
gg|gbp|Guernsey|Guernesey|غيرنزي
gh|ghs|Ghana|Ghana|غانا
gi|gip|Gibraltar|Gibraltar|جبل طارق
gl|dkk|Greenland|Groenland|غرينلاند
gm|gmd|Gambia|Gambie|غامبيا
gn|gnf|Guinea|Guinée|غينيا
gp|eur|Guadeloupe|Guadeloupe|غوادلوب
gq|xaf|Equatorial Guinea|Guinée équatoriale|غينيا الاستوائية
gr|eur|Greece|Grèce|اليونان
gt|gtq|Guatemala|Guatemala|غواتيمالا
gu|usd|Guam|Guam|غوام
gw|xof|Guinea-Bissau|Guinée-Bissau|غينيا بيساو
gy|gyd|Guyana|Guyana|غيانا
hk|hkd|Hong Kong|Hong Kong|هونغ كونغ
hn|hnl|Honduras|Honduras|هندوراس
hr|eur|Croatia|Croatie|كرواتيا
ht|htg|Haiti|Haïti|هايتي
hu|huf|Hungary|Hongrie|هنغاريا
id|idr|Indonesia|Indonésie|إندونيسيا
ie|eur|Ireland|Irlande|أيرلندا
il|ils|Israel|Israël|إسرائيل
im|gbp|Isle of Man|Île de Man|جزيرة مان
in|inr|India|Inde|الهند
io|usd|British Indian Ocean Territory|Territoire britannique de l’océan Indien|الإقليم البريطاني في المحيط الهندي
iq|iqd|Iraq|Irak|العراق
ir|irr|Iran|Iran|إيران
is|isk|Iceland|Islande|آيسلندا
it|eur|Italy|Italie|إيطاليا
je|gbp|Jersey|Jersey|جيرسي
jm|jmd|Jamaica|Jamaïque|جامايكا
jo|jod|Jordan|Jordanie|الأردن
jp|jpy|Japan|Japon|اليابان
ke|kes|Kenya|Kenya|كينيا
kg|kgs|Kyrgyzstan|Kirghizstan|قيرغيزستان
kh|khr|Cambodia|Cambodge|كمبوديا
ki|aud|Kiribati|Kiribati|كيريباتي
km|kmf|Comoros|Comores|جزر القمر
kn|xcd|St. Kitts & Nevis|Saint-Christophe-et-Niévès|سانت كيتس ونيفيس
kp|kpw|North Korea|Corée du Nord|كوريا الشمالية
kr|krw|South Korea|Corée du Sud|كوريا الجنوبية
kw|kwd|Kuwait|Koweït|الكويت
ky|kyd|Cayman Islands|Îles Caïmans|جزر كايمان
kz|kzt|Kazakhstan|Kazakhstan|كازاخستان
la|lak|Laos|Laos|لاوس
lb|lbp|Lebanon|Liban|لبنان
lc|xcd|St. Lucia|Sainte-Lucie|سانت لوسيا
li|chf|Liechtenstein|Liechtenstein|ليختنشتاين
lk|lkr|Sri Lanka|Sri Lanka|سريلانكا
lr|lrd|Liberia|Liberia|ليبيريا
ls|lsl|Lesotho|Lesotho|ليسوتو
lt|eur|Lithuania|Lituanie|ليتوانيا
lu|eur|Luxembourg|Luxembourg|لوكسمبورغ
lv|eur|Latvia|Lettonie|لاتفيا
ly|lyd|Libya|Libye|ليبيا
ma|mad|Morocco|Maroc|المغرب
mc|eur|Monaco|Monaco|موناكو
md|mdl|Moldova|Moldavie|مولدوفا
me|eur|Montenegro|Monténégro|الجبل الأسود
mf|eur|St. Martin|Saint-Martin|سان مارتن
mg|mga|Madagascar|Madagascar|مدغشقر
mh|usd|Marshall Islands|Îles Marshall|جزر مارشال
mk|mkd|North Macedonia|Macédoine du Nord|مقدونيا الشمالية
ml|xof|Mali|Mali|مالي
mm|mmk|Myanmar|Myanmar|ميانمار
mn|mnt|Mongolia|Mongolie|منغوليا
mo|mop|Macao|Macao|ماكاو
mp|usd|Northern Mariana Islands|Îles Mariannes du Nord|جزر ماريانا الشمالية
mq|eur|Martinique|Martinique|جزر المارتينيك
mr|mru|Mauritania|Mauritanie|موريتانيا
ms|xcd|Montserrat|Montserrat|مونتسرات
mt|eur|Malta|Malte|مالطا
mu|mur|Mauritius|Maurice|موريشيوس
mv|mvr|Maldives|Maldives|جزر المالديف
mw|mwk|Malawi|Malawi|ملاوي
mx|mxn|Mexico|Mexique|المكسيك
my|myr|Malaysia|Malaisie|ماليزيا
mz|mzn|Mozambique|Mozambique|موزمبيق
na|nad|Namibia|Namibie|ناميبيا
nc|xpf|New Caledonia|Nouvelle-Calédonie|كاليدونيا الجديدة
ne|xof|Niger|Niger|النيجر
nf|aud|Norfolk Island|Île Norfolk|جزيرة نورفولك
ng|ngn|Nigeria|Nigeria|نيجيريا
ni|nio|Nicaragua|Nicaragua|نيكاراغوا
nl|eur|Netherlands|Pays-Bas|هولندا
no|nok|Norway|Norvège|النرويج
np|npr|Nepal|Népal|نيبال
nr|aud|Nauru|Nauru|ناورو
nu|nzd|Niue|Niue|نيوي
nz|nzd|New Zealand|Nouvelle-Zélande|نيوزيلندا
om|omr|Oman|Oman|عُمان
pa|pab|Panama|Panama|بنما
pe|pen|Peru|Pérou|بيرو
pf|xpf|French Polynesia|Polynésie française|بولينيزيا الفرنسية
pg|pgk|Papua New Guinea|Papouasie-Nouvelle-Guinée|بابوا غينيا الجديدة
ph|php|Philippines|Philippines|الفلبين
pk|pkr|Pakistan|Pakistan|باكستان
pl|pln|Poland|Pologne|بولندا
pm|eur|St. Pierre & Miquelon|Saint-Pierre-et-Miquelon|سان بيير ومكويلون
pr|usd|Puerto Rico|Porto Rico|بورتوريكو
ps|ils|Palestine|Palestine|فلسطين
pt|eur|Portugal|Portugal|البرتغال
pw|usd|Palau|Palaos|بالاو
py|pyg|Paraguay|Paraguay|باراغواي
qa|qar|Qatar|Qatar|قطر
re|eur|Réunion|La Réunion|روينيون
ro|ron|Romania|Roumanie|رومانيا
rs|rsd|Serbia|Serbie|صربيا
ru|rub|Russia|Russie|روسيا
rw|rwf|Rwanda|Rwanda|رواندا
sa|sar|Saudi Arabia|Arabie saoudite|المملكة العربية السعودية
sb|sbd|Solomon Islands|Îles Salomon|جزر سليمان
sc|scr|Seychelles|Seychelles|سيشل
sd|sdg|Sudan|Soudan|السودان
se|sek|Sweden|Suède|السويد
sg|sgd|Singapore|Singapour|سنغافورة
sh|shp|St. Helena|Sainte-Hélène|سانت هيلينا
si|eur|Slovenia|Slovénie|سلوفينيا
sj|nok|Svalbard & Jan Mayen|Svalbard et Jan Mayen|سفالبارد وجان ماين
sk|eur|Slovakia|Slovaquie|سلوفاكيا
sl|sle|Sierra Leone|Sierra Leone|سيراليون
sm|eur|San Marino|Saint-Marin|سان مارينو
sn|xof|Senegal|Sénégal|السنغال
so|sos|Somalia|Somalie|الصومال
sr|srd|Suriname|Suriname|سورينام
ss|ssp|South Sudan|Soudan du Sud|جنوب السودان
st|stn|São Tomé & Príncipe|Sao Tomé-et-Principe|ساو تومي وبرينسيبي
sv|usd|El Salvador|Salvador|السلفادور
sx|xcg|Sint Maarten|Sint Maarten|سانت مارتن
sy|syp|Syria|Syrie|سوريا
sz|szl|Eswatini|Eswatini|إسواتيني
ta|gbp|Tristan da Cunha|Tristan da Cunha|تريستان دا كونا
tc|usd|Turks & Caicos Islands|Îles Turques-et-Caïques|جزر توركس وكايكوس
td|xaf|Chad|Tchad|تشاد
tg|xof|Togo|Togo|توغو
th|thb|Thailand|Thaïlande|تايلاند
tj|tjs|Tajikistan|Tadjikistan|طاجيكستان
tk|nzd|Tokelau|Tokelau|توكيلاو
tl|usd|Timor-Leste|Timor oriental|تيمور - ليشتي
tm|tmt|Turkmenistan|Turkménistan|تركمانستان
tn|tnd|Tunisia|Tunisie|تونس
to|top|Tonga|Tonga|تونغا
tr|try|Türkiye|Turquie|تركيا
tt|ttd|Trinidad & Tobago|Trinité-et-Tobago|ترينيداد وتوباغو
tv|aud|Tuvalu|Tuvalu|توفالو
tw|twd|Taiwan|Taïwan|تايوان
tz|tzs|Tanzania|Tanzanie|تنزانيا
ua|uah|Ukraine|Ukraine|أوكرانيا
ug|ugx|Uganda|Ouganda|أوغندا
us|usd|United States|États-Unis|الولايات المتحدة
uy|uyu|Uruguay|Uruguay|أورغواي
uz|uzs|Uzbekistan|Ouzbékistan|أوزبكستان
va|eur|Vatican City|État de la Cité du Vatican|الفاتيكان
vc|xcd|St. Vincent & Grenadines|Saint-Vincent-et-les Grenadines|سانت فنسنت وجزر غرينادين
ve|ves|Venezuela|Venezuela|فنزويلا
vg|usd|British Virgin Islands|Îles Vierges britanniques|جزر فيرجن البريطانية
vi|usd|U.S. Virgin Islands|Îles Vierges des États-Unis|جزر فيرجن الأمريكية
vn|vnd|Vietnam|Viêt Nam|فيتنام
vu|vuv|Vanuatu|Vanuatu|فانواتو
wf|xpf|Wallis & Futuna|Wallis-et-Futuna|جزر والس وفوتونا
ws|wst|Samoa|Samoa|ساموا
xk|eur|Kosovo|Kosovo|كوسوفو
ye|yer|Yemen|Yémen|اليمن
yt|eur|Mayotte|Mayotte|مايوت
za|zar|South Africa|Afrique du Sud|جنوب أفريقيا
zm|zmw|Zambia|Zambie|زامبيا
zw|zwg|Zimbabwe|Zimbabwe|زيمبابوي
`

/**
 * The trim takes off the line breaks next to the two backticks. Without it the first and last rows
 * would be empty and add '' as a code with '' as its currency; currencyOfCountry('') would then
 * answer '' rather than undefined, and resolveStoreCurrency would return that without asking for
 * the phone's region. Only the ends of the whole text are trimmed, so a row has to start in the
 * first column: an indented "  ma" would be a code that a lookup of "ma" misses. Breaks in a
 * template literal count as '\n' even in a file saved with CRLF.
 */
export const COUNTRIES: readonly Country[] = TABLE.trim()
  .split('\n')
  .map(row => {
    // The order of the columns is fixed here: "ma|mad|Morocco|Maroc|المغرب" gives the code "ma",
    // the currency "mad" and the names in English, French and Arabic. A missing column becomes ''
    // rather than undefined, so the fields stay strings and readAliases can call toLowerCase on
    // each name; a sixth column would be dropped. Spaces beside a bar stay in the value.
    // codeOfCountry trims the text it is asked for, but not the names of the table, so "Maroc "
    // written here would no longer be found by "Maroc".
    const [code = '', currency = '', en = '', fr = '', ar = ''] = row.split('|')
    return {code, currency, names: {en, fr, ar}}
  })

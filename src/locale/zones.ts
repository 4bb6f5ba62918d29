import {dateFormat, isKnownZone} from './date-format'

/** Each country, with the cities that its time zones are called after, also as older phones write them: those come later. */
const CITIES = `
ad Andorra ae Dubai af Kabul ag Antigua ai Anguilla al Tirane am Yerevan ao Luanda ar Buenos_Aires
Catamarca Cordoba Jujuy La_Rioja Mendoza Rio_Gallegos Salta San_Juan San_Luis Tucuman Ushuaia as
Pago_Pago at Vienna au Adelaide Brisbane Broken_Hill Darwin Eucla Hobart Lindeman Lord_Howe
Macquarie Melbourne Perth Sydney aw Aruba ax Mariehamn az Baku ba Sarajevo bb Barbados bd Dhaka be
Brussels bf Ouagadougou bg Sofia bh Bahrain bi Bujumbura bj Porto-Novo bl St_Barthelemy bm Bermuda
bn Brunei bo La_Paz bq Kralendijk br Araguaina Bahia Belem Boa_Vista Campo_Grande Cuiaba Eirunepe
Fortaleza Maceio Manaus Noronha Porto_Velho Recife Rio_Branco Santarem Sao_Paulo bs Nassau bt
Thimphu bw Gaborone by Minsk bz Belize ca Atikokan Blanc-Sablon Cambridge_Bay Coral_Harbour Creston
Dawson Dawson_Creek Edmonton Fort_Nelson Glace_Bay Goose_Bay Halifax Inuvik Iqaluit Moncton
Rankin_Inlet Regina Resolute St_Johns Swift_Current Toronto Vancouver Whitehorse Winnipeg cc Cocos
cd Kinshasa Lubumbashi cf Bangui cg Brazzaville ch Zurich ci Abidjan ck Rarotonga cl Coyhaique
Easter Punta_Arenas Santiago cm Douala cn Shanghai Urumqi co Bogota cr Costa_Rica cu Havana cv
Cape_Verde cw Curacao cx Christmas cy Nicosia Famagusta cz Prague de Berlin Busingen dj Djibouti dk
Copenhagen dm Dominica do Santo_Domingo dz Algiers ec Galapagos Guayaquil ee Tallinn eg Cairo eh
El_Aaiun er Asmara Asmera es Canary Ceuta Madrid et Addis_Ababa fi Helsinki fj Fiji fk Stanley fm
Chuuk Kosrae Pohnpei Ponape Truk fo Faeroe Faroe fr Paris ga Libreville gb London gd Grenada ge
Tbilisi gf Cayenne gg Guernsey gh Accra gi Gibraltar gl Danmarkshavn Godthab Nuuk Scoresbysund Thule
gm Banjul gn Conakry gp Guadeloupe gq Malabo gr Athens gt Guatemala gu Guam gw Bissau gy Guyana hk
Hong_Kong hn Tegucigalpa hr Zagreb ht Port-au-Prince hu Budapest id Jakarta Jayapura Makassar
Pontianak ie Dublin il Jerusalem im Isle_of_Man in Kolkata Calcutta io Chagos iq Baghdad ir Tehran
is Reykjavik it Rome je Jersey jm Jamaica jo Amman jp Tokyo ke Nairobi kg Bishkek kh Phnom_Penh ki
Enderbury Kanton Kiritimati Tarawa km Comoro kn St_Kitts kp Pyongyang kr Seoul kw Kuwait ky Cayman
kz Almaty Aqtau Aqtobe Atyrau Oral Qostanay Qyzylorda la Vientiane lb Beirut lc St_Lucia li Vaduz lk
Colombo lr Monrovia ls Maseru lt Vilnius lu Luxembourg lv Riga ly Tripoli ma Casablanca mc Monaco md
Chisinau me Podgorica mf Marigot mg Antananarivo mh Kwajalein Majuro mk Skopje ml Bamako mm Yangon
Rangoon mn Hovd Ulaanbaatar mo Macau mp Saipan mq Martinique mr Nouakchott ms Montserrat mt Malta mu
Mauritius mv Maldives mw Blantyre mx Bahia_Banderas Cancun Chihuahua Ciudad_Juarez Hermosillo
Matamoros Mazatlan Merida Mexico_City Monterrey Ojinaga Tijuana my Kuala_Lumpur Kuching mz Maputo na
Windhoek nc Noumea ne Niamey nf Norfolk ng Lagos ni Managua nl Amsterdam no Oslo np Kathmandu
Katmandu nr Nauru nu Niue nz Auckland Chatham om Muscat pa Panama pe Lima pf Gambier Marquesas
Tahiti pg Bougainville Port_Moresby ph Manila pk Karachi pl Warsaw pm Miquelon pr Puerto_Rico ps
Gaza Hebron pt Azores Lisbon Madeira pw Palau py Asuncion qa Qatar re Reunion ro Bucharest rs
Belgrade ru Anadyr Astrakhan Barnaul Chita Irkutsk Kaliningrad Kamchatka Khandyga Kirov Krasnoyarsk
Magadan Moscow Novokuznetsk Novosibirsk Omsk Sakhalin Samara Saratov Srednekolymsk Tomsk Ulyanovsk
Ust-Nera Vladivostok Volgograd Yakutsk Yekaterinburg rw Kigali sa Riyadh sb Guadalcanal sc Mahe sd
Khartoum se Stockholm sg Singapore sh St_Helena si Ljubljana sj Longyearbyen sk Bratislava sl
Freetown sm San_Marino sn Dakar so Mogadishu sr Paramaribo ss Juba st Sao_Tome sv El_Salvador sx
Lower_Princes sy Damascus sz Mbabane tc Grand_Turk td Ndjamena tg Lome th Bangkok tj Dushanbe tk
Fakaofo tl Dili tm Ashgabat tn Tunis to Tongatapu tr Istanbul tt Port_of_Spain tv Funafuti tw Taipei
tz Dar_es_Salaam ua Kyiv Kiev Simferopol ug Kampala us Adak Anchorage Beulah Boise Center Chicago
Denver Detroit Honolulu Indianapolis Juneau Knox Los_Angeles Louisville Marengo Menominee Metlakatla
Monticello New_Salem New_York Nome Petersburg Phoenix Sitka Tell_City Vevay Vincennes Winamac
Yakutat uy Montevideo uz Tashkent Samarkand va Vatican vc St_Vincent ve Caracas vg Tortola vi
St_Thomas vn Ho_Chi_Minh Saigon vu Efate wf Wallis ws Apia ye Aden yt Mayotte za Johannesburg zm
Lusaka zw Harare
`

let cities: Map<string, string> | undefined

function countriesOfCities() {
  if (cities) return cities
  cities = new Map()
  let country = ''
  for (const word of CITIES.trim().split(/\s+/)) {
    if (/^[a-z]{2}$/.test(word)) country = word
    else cities.set(word, country)
  }
  return cities
}

/** The country of a time zone: "ma" for "Africa/Casablanca"; nothing for "UTC". */
export const countryOfZone = (timeZone: string): string | undefined =>
  countriesOfCities().get(timeZone.split('/').at(-1) ?? '')

const AREAS = 'Africa America Asia Atlantic Australia Europe Indian Pacific'.split(' ')

const zoneOfCity = (city: string) => AREAS.map(area => `${area}/${city}`).find(isKnownZone)

/** What clocks show there in winter and in summer. */
const clocksIn = (timeZone: string) => {
  const write = dateFormat('en', {timeZone, day: 'numeric', hour: 'numeric', minute: 'numeric'})
  const year = new Date().getFullYear()
  return [0, 6].map(month => write.format(Date.UTC(year, month, 1))).join()
}

/** The time zone of a country ("MA") where all clocks show the same hour; nothing for one that has several. */
export function zoneOfCountry(country: string): string | undefined {
  const own = [...countriesOfCities()].filter(([, one]) => one === country.trim().toLowerCase())
  const zones = own.map(([city]) => zoneOfCity(city)).filter(zone => zone !== undefined)
  return new Set(zones.map(clocksIn)).size === 1 ? zones[0] : undefined
}

import {expect, test} from 'vitest'
import {routeBarInput} from './route'
import {isStayAsk, stayPlace} from './stay'

test('what is typed in a bar is looked up or asked', () => {
  const cases: [string, string][] = [
    ['', 'search:'],
    ['  tea bowl ', 'search:tea bowl'],
    ['@amina.zudi.app', 'search:amina.zudi.app'],
    ['tea bowl?', 'general'],
    ['شاي أخضر؟', 'general'],
    ['a bowl of tea', 'general'],
    ['buy order', 'orders'],
    ['book sales', 'metric'],
    ['haircut', 'book'],
    ['un cadeau', 'shop'],
  ]
  const told = cases.map(([input]) => {
    const route = routeBarInput(input)
    return [input, route.kind === 'vorn' ? route.intent : `search:${route.q}`]
  })
  expect(told).toEqual(cases)
})

test('who looks for a bed for the night, and where', () => {
  const cases: [string, boolean, string | null][] = [
    ['I need somewhere nice. We stay friends', false, null],
    ['I need a quiet stay for two nights', true, null],
    ['can we stay near Dakhla tomorrow?', true, 'Dakhla'],
    ['stay with me', false, null],
    ['book a bystander', false, null],
    ['Je cherche un endroit pour dormir à Essaouira', true, 'Essaouira'],
    ['I need a bed in Essaouira', true, 'Essaouira'],
    ['Un lit à vendre', false, 'vendre'],
    ['Je cherche un lit à deux places', false, 'deux places'],
    ['I sell beds in Rabat', false, 'Rabat'],
    ['أريد سريرًا في الصويرة', true, 'الصويرة'],
    ['a hotel in the old town', true, null],
    ['فين نبات في الصويرة', true, 'الصويرة'],
    ['فين نبات فالصويرة', true, 'الصويرة'],
    ['أبحث عن فندق بالصويرة', true, 'الصويرة'],
    ['أريد فندقاً في فاس الجمعة', true, 'فاس'],
    ['فندق بالمسبح', true, null],
    ['أريد سريرًا في الصويرة نهاية الأسبوع', true, 'الصويرة'],
    ['أريد سريرًا في الصويرة لليلتين', true, 'الصويرة'],
    ['أريد سريرًا في الصويرة ٣ ليال', true, 'الصويرة'],
    ['أريد سريرًا في الصويرة لثلاثة أشخاص', true, 'الصويرة'],
    ['Je cherche un lit à Essaouira ce week-end', true, 'Essaouira'],
    ['Je cherche un lit à Essaouira le week-end prochain', true, 'Essaouira'],
    ['Je cherche un lit à Essaouira le 1er mai', true, 'Essaouira'],
    ['un hôtel à La Ciotat vendredi', true, 'La Ciotat'],
    ['un hôtel à El Jadida deux nuits', true, 'El Jadida'],
    ['un hôtel à Fontaine le Comte en août', true, 'Fontaine le Comte'],
    ['un hôtel près d’Essaouira', true, 'Essaouira'],
    ['un hôtel à partir de vendredi à Fès', true, 'Fès'],
    ['un hôtel à la plage', true, null],
    ['où est l’hôtel de ville ?', false, null],
    ['a hotel in Essaouira at the weekend', true, 'Essaouira'],
    ['a hotel in New York two nights', true, 'New York'],
    ['a hotel in Barrow in Furness in two weeks', true, 'Barrow in Furness'],
    ['a hotel in July', true, null],
    ['I run a guesthouse in Dakhla', false, 'Dakhla'],
    ['J’ai un petit riad à Marrakech', false, 'Marrakech'],
    ['عندي فندق في أكادير', false, 'أكادير'],
    ['I sell soap to hotels in Rabat', false, 'Rabat'],
    ['كنبيع الصابون إلى فنادق في الرباط', false, 'الرباط'],
    ['Un taxi pour l’hôtel Atlas', false, null],
    ['Book me a taxi to my hotel', false, null],
    ['تاكسي من فندق أطلس إلى المطار', false, null],
    ['Livrez une pizza à mon hôtel', false, null],
    ["J'ai perdu ma valise à l'hôtel à Fès", false, 'Fès'],
    ['a riad in Fes with a taxi from the airport', true, 'Fes'],
    ['my hotel is full, find me another hotel in Fes', true, 'Fes'],
    ['une nuit à l’hôtel à Fès', true, 'Fès'],
    ['l’hôtel le moins cher à Fès', true, 'Fès'],
    ['hotel near me', true, null],
    ['un hôtel près de moi à Fès', true, 'Fès'],
    ['فندق قرب مني', true, null],
    ['a hotel near the beach in Agadir', true, 'Agadir'],
    ['un hôtel à Fès pas cher', true, 'Fès'],
    ['a hotel in Fes under 400 dh', true, 'Fes'],
    ['فندق في فاس رخيص', true, 'فاس'],
    ['فندق في فاس الاحد', true, 'فاس'],
    ['فندق بالبحر', true, null],
    ['فندق بالواي فاي بالصويرة', true, 'الصويرة'],
    ['بالله عليك فندق', true, null],
    ['فندق في أكادير بالجاكوزي', true, 'أكادير'],
    ['  ', false, null],
  ]
  expect(cases.map(([input]) => [input, isStayAsk(input), stayPlace(input)])).toEqual(cases)
})

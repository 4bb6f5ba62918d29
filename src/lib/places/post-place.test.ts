import {expect, test} from 'vitest'
import {isMapsLink, placeOfPost} from './post-place'

const post = (text: string, more: object = {}) => ({record: {text, ...more}})
const linked = (uri: string, text = '') =>
  post(text, {facets: [{features: [{$type: 'link', uri}]}]})

test('only the map’s own addresses are links to it', () => {
  const good = [
    'https://maps.app.goo.gl/abc',
    'goo.gl/maps/abc',
    'maps.google.com/?q=x',
    'HTTPS://www.Google.co.ma/maps/place/x',
    'google.com.mx/maps',
    'http://maps.google.fr',
  ]
  const bad = [
    'https://goo.gl/abc',
    'https://google.com/search?q=maps',
    'https://maps.google.evil/place/x',
    'https://google.com.evil.ma/maps',
    'https://google.co.evil/maps',
    'https://notgoogle.com/maps',
    'https://evil.com/google.com/maps',
    '',
  ]
  expect(good.filter(link => !isMapsLink(link))).toEqual([])
  expect(bad.filter(isMapsLink)).toEqual([])
})

test.each<[link: string, place: object]>([
  [
    'https://www.google.com/maps/place/Caf%C3%A9+Maure/@34.03,-6.83,17z/data=!3m1!3d34.0318!4d-6.8362',
    {name: 'Café Maure', lat: 34.0318, lng: -6.8362},
  ],
  ['https://google.com/maps/place/Dar+Naji/@34.02,-6.84,17z', {name: 'Dar Naji', lat: 34.02}],
  ['https://maps.google.com/?q=-33.9,151.2', {name: '', lat: -33.9, lng: 151.2}],
  ['https://maps.google.com/?q=91,10', {name: ''}],
  ['https://google.com/maps/dir/Rabat/Tour+Hassan/@91,2/data=!4m2', {name: 'Tour Hassan'}],
  ['https://google.com/maps/search/50%+off', {name: '50% off'}],
  ['https://maps.google.com/?Q=&q=Riad%20Zitoun%2C%20Marrakech&ll=31.6,-8', {name: 'Riad Zitoun'}],
])('%s', (link, place) => {
  expect(placeOfPost(linked(link))).toMatchObject({url: link, ...place})
  if (!('lat' in place))
    expect(placeOfPost(linked(link))?.lat).toBe(link.includes('ll=') ? 31.6 : undefined)
})

test('a name comes from the link, its card, or the line that names the place', () => {
  const short = 'https://maps.app.goo.gl/abc'
  const story = 'We walked for an hour along the river and then we found it, at last.'
  const text = `${story}\n📍 Location: Café Maure Rabat | Oudayas\n(maps.app.goo.gl/abc).`
  expect(placeOfPost(post(text), ' rabat ')).toEqual({
    url: short,
    name: 'Café Maure',
    city: 'rabat',
  })
  expect(placeOfPost(post(short))?.name).toBe('')

  const card = {external: {uri: short, title: 'Chez Lalla · Restaurant'}}
  const quote = {embed: {media: card}, record: {text: story}}
  expect(placeOfPost(quote)).toEqual({url: short, name: 'Chez Lalla'})
  const other = {embed: card, record: linked('https://goo.gl/maps/x').record}
  expect(placeOfPost(other)).toEqual({url: 'https://goo.gl/maps/x', name: ''})
  expect(placeOfPost(post('No place at all'))).toBeUndefined()
  expect(placeOfPost({})).toBeUndefined()
})

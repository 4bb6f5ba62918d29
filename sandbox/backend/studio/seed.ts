import {didOf} from '../../world/identities'
import {pictureOf} from '../../world/market/seed'
import type {Studio} from './studio'

const BOOKABLE = ['commerce', 'services-booking', 'link-in-bio']
const ago = (days: number) => new Date(Date.now() - days * 24 * 3600_000).toISOString()

/** Some of those who sell here run it as a project, with a site. */
export function seedStudio(studio: Studio) {
  const {world, diary} = studio
  const cover = (scene: string, name: string) =>
    pictureOf(world, [scene, 'wide'], `project-${name}`)
  const home = (id: string, title: string, published = false) => ({
    id: `${id}-home`,
    slug: '',
    title,
    published,
  })

  const riad = studio.add({
    id: 'riad-zitoun',
    owner: didOf('riad'),
    title: 'Riad Zitoun',
    vertical: 'stay',
    description: 'Three rooms around an olive tree in the medina of Marrakech.',
    capabilities: BOOKABLE,
    settings: {placeKind: 'riad'},
    site: 'riad-zitoun',
    thumbnailUrl: cover('garden noon', 'riad'),
    updatedAt: ago(3),
    pages: [
      home('riad-zitoun', 'Riad Zitoun', true),
      {
        id: 'riad-zitoun-roof',
        slug: 'roof',
        title: 'Breakfast on the roof',
        published: true,
        sections: [
          {
            type: 'rich_text',
            blocks: [],
            hidden: false,
            settings: {heading: 'From eight', text: 'Until the last guest is awake.'},
          },
        ],
      },
    ],
  })
  const pottery = studio.add({
    id: 'amina-pottery',
    owner: didOf('amina'),
    title: 'Bowls by Amina',
    description: 'Tea bowls, plates and the odd jug, thrown in the medina of Rabat.',
    vertical: 'ecommerce',
    capabilities: ['commerce', 'link-in-bio', 'seo'],
    site: 'bowls-by-amina',
    thumbnailUrl: cover('bowl blue', 'amina'),
    updatedAt: ago(1),
    pages: [home('amina-pottery', 'Bowls by Amina', true)],
  })
  studio.add({
    id: 'amina-notes',
    owner: didOf('amina'),
    title: 'Kiln diary',
    capabilities: ['blog'],
    description: 'What went in, what came out, and why the blue did that.',
    site: 'kiln-diary',
    updatedAt: ago(20),
    pages: [home('amina-notes', 'Kiln diary', true)],
  })
  const surf = studio.add({
    id: 'karim-surf',
    owner: didOf('karim'),
    title: 'The blue hut',
    vertical: 'freelancer',
    description: 'Surf lessons for people who have never stood on anything that moves.',
    capabilities: [...BOOKABLE, 'newsletter'],
    site: 'the-blue-hut',
    thumbnailUrl: cover('sea noon', 'karim'),
    updatedAt: ago(5),
    pages: [home('karim-surf', 'The blue hut', true)],
  })
  const kitchen = studio.add({
    id: 'dar-naji',
    owner: didOf('darnaji'),
    title: 'Dar Naji',
    vertical: 'restaurant',
    description: 'Sardines, patience and too much coriander.',
    capabilities: BOOKABLE,
    site: 'dar-naji',
    updatedAt: ago(2),
    thumbnailUrl: cover('kitchen', 'darnaji'),
    pages: [home('dar-naji', 'Dar Naji')],
  })
  studio.current.set(didOf('amina'), pottery.id)
  for (const project of [riad, pottery, surf, kitchen]) {
    world.market.firstProjects.set(project.owner, project.id)
  }
  for (const project of [riad, pottery, surf]) studio.openStore(project.owner, project)
  studio.openStore(kitchen.owner, kitchen, {city: 'Rabat', country: 'MA', defaultCurrency: 'MAD'})

  diary.staff.push(
    {
      id: 'staff-amina-gallery',
      storeDid: didOf('houda'),
      staffDid: didOf('amina'),
      role: 'orders_manager',
      isActive: true,
      acceptedAt: ago(90),
      displayName: 'Amina',
      resourceId: null,
    },
    {
      id: 'staff-amina-naji',
      storeDid: didOf('darnaji'),
      staffDid: didOf('amina'),
      role: 'stylist',
      isActive: true,
      acceptedAt: null,
      displayName: 'Amina',
      resourceId: null,
    },
  )
}

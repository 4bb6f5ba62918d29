/*
 * Fills a new `Stories` with what the seeded people show, dated back from the present moment so
 * that it hasn't expired. The inner `tell` turns a draft into files that are drawn later and adds
 * the story; `see` then records who looked at it. Follows and a list of close friends are set up
 * as well, since they decide who may see a story. At the end come as many numbered stories as the
 * world asks for.
 */
import {randomUUID} from 'node:crypto'
import type {NewStory} from '@/lib/stories/api/stories'
import {didOf} from '../world/identities'
import {tidAt} from '../world/ids'
import {VIDEOS} from '../world/posts/videos'
import {posterOf} from '../world/seed/posts'
import type {World} from '../world/world'
import type {Stories, Story} from './stories-state'

const HOUR = 3600_000
const FILMS = ['harbour dusk', 'bread', 'msemen', 'sea noon']
const PICTURES = ['oranges', 'harbour dawn', 'tea', 'market', 'tagine', 'roofs dusk', 'soup']

type Draft = Partial<NewStory> & {
  by: string
  /** In hours. */
  ago: number
  picture?: string
  film?: string
}

/** The picture that a film was made of: any other would be seen to change as it begins. */
const stillOf = (film: string) => posterOf(VIDEOS.find(({video}) => video?.[0] === film)!)

/** What people show today. */
export function seedStories(world: World, stories: Stories) {
  const tell = ({by, ago, picture = '', film, ...more}: Draft): Story => {
    const did = didOf(by)
    // The scene must come first and the rest must be one word, because the last word is cut off to
    // get the scene back.
    const drawn = (scene: string, width: number, height: number) => ({
      name: `${scene} ${by}-story-${ago}`,
      width,
      height,
    })
    // Film and thumbnail are drawn from the same still, so they match.
    const still = film && stillOf(film)
    const files: Pick<NewStory, 'mediaKey' | 'mediaType' | 'thumbnailKey'> = still
      ? {
          mediaType: 'video',
          mediaKey: stories.draw(did, still, 'mp4'),
          thumbnailKey: stories.draw(did, still, 'jpg'),
        }
      : {mediaType: 'image', mediaKey: stories.draw(did, drawn(picture, 1080, 1920), 'jpg')}
    return stories.add(did, {...files, ...more}, new Date(Date.now() - ago * HOUR))
  }
  const see = ({views}: Story, name: string, ago: number) => {
    const viewedAt = new Date(Date.now() - ago * HOUR).toISOString()
    views.push({viewerDid: didOf(name), viewedAt})
  }

  tell({
    by: 'youssef',
    ago: 5,
    picture: 'sardines',
    text: 'Six in the morning. They were still arguing.',
  })
  tell({by: 'youssef', ago: 3, film: 'sardines'})
  // The product's fields are left out if the market doesn't have it.
  const chermoula = world.market.products.get('chermoula')
  tell({
    by: 'youssef',
    ago: 1,
    picture: 'tagine',
    soundId: 'sound-lamp',
    soundStartMs: 5000,
    soundEndMs: 12_000,
    ...(chermoula && {
      productId: chermoula.id,
      productPrice: chermoula.price,
      productCurrency: chermoula.currency,
    }),
  })
  tell({by: 'khadija', ago: 23, picture: 'soup', text: 'الحريرة جاهزة. من يصل أولًا يأكل ساخنًا.'})
  const red = {by: 'salma', ago: 7, picture: 'rug', text: 'Rouge, enfin.', soundId: 'sound-lute'}
  see(tell(red), 'amina', 6)

  const friends = stories.addList(didOf('houda'), 'Close friends', 'close_friends', [
    didOf('amina'),
  ])
  const listId = friends.id
  tell({by: 'houda', ago: 2, picture: 'night desert', text: 'Only for you few.', listId})

  const own = tell({by: 'amina', ago: 4, picture: 'bowl blue', text: 'Out of the kiln, and whole.'})
  see(own, 'youssef', 3.5)
  see(own, 'khadija', 3)
  own.replies.push({
    id: randomUUID(),
    authorDid: didOf('khadija'),
    text: 'This one is mine. Please.',
    createdAt: new Date(Date.now() - 2.9 * HOUR).toISOString(),
  })
  // A story without a list is shown only to followers, so without these two follows neither could
  // have seen or answered it.
  for (const name of ['youssef', 'khadija']) follow(world, didOf(name), didOf('amina'))

  // Starts at 3 because three stories of this author were told above: a count of 12 adds nine.
  for (let index = 3; index < world.storyCount; index++) {
    // Each is 3.6 seconds newer than the one before, and all are newer than the one told an hour
    // ago, so their numbers rise in the order shown.
    const ago = 0.9 - index / 1000
    // Every fourth is a film: index 3 is the picture "market" with the text "4", index 4 the film
    // "bread".
    if (index % 4) {
      tell({by: 'youssef', ago, picture: PICTURES[index % PICTURES.length], text: `${index + 1}`})
    } else tell({by: 'youssef', ago, film: FILMS[(index / 4) % FILMS.length]})
  }
}

function follow(world: World, did: string, subject: string) {
  if (world.network.follows.get(did, subject)) return
  // One moment serves the record's key, its date and its storing, so that they agree.
  const at = new Date(Date.now() - 100 * 24 * HOUR)
  const value = {$type: 'app.zudi.graph.follow', subject, createdAt: at.toISOString()}
  world.repos.put(did, value.$type, tidAt(at.getTime()), value, at)
}

import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import {currentProfile, useStanding} from './profile-shadow'

type Pages = readonly {
  slices: readonly {items: readonly {post: {author: ProfileViewBasic}}[]}[]
}[]

/** The authors of these posts whom the user blocks or mutes: grids leave their posts out. */
export const usePostAuthorShadowFilter = (pages: Pages | undefined): string[] =>
  hiddenAuthors(pages, useStanding())

/** `_standing` is another object after each mute and block: with it, the answer is worked out anew. */
function hiddenAuthors(pages: Pages = [], _standing: object): string[] {
  const hidden = new Set<string>()
  for (const {slices} of pages) {
    for (const {items} of slices) {
      for (const {post} of items) {
        const {did, viewer} = currentProfile(post.author)
        if (viewer?.blocking || viewer?.muted) hidden.add(did)
      }
    }
  }
  return [...hidden]
}

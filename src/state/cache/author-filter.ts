import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import {currentProfile, useStanding} from './profile-shadow'

type Pages = readonly {
  slices: readonly {items: readonly {post: {author: ProfileViewBasic}}[]}[]
}[]

/**
 * The authors of these posts whom the user blocks or mutes: grids leave their posts out. On the page of
 * `ignoreFilterFor` a mute of that account hides nothing.
 */
export const usePostAuthorShadowFilter = (
  pages: Pages | undefined,
  ignoreFilterFor?: string,
): string[] => hiddenAuthors(pages, ignoreFilterFor, useStanding())

/** `_standing` is another object after each mute and block: with it, the answer is worked out anew. */
function hiddenAuthors(
  pages: Pages = [],
  ignoreFilterFor: string | undefined,
  _standing: object,
): string[] {
  const hidden = new Set<string>()
  for (const {slices} of pages) {
    for (const {items} of slices) {
      for (const {post} of items) {
        const {did, viewer} = currentProfile(post.author)
        if (viewer?.blocking || (viewer?.muted && did !== ignoreFilterFor)) hidden.add(did)
      }
    }
  }
  return [...hidden]
}

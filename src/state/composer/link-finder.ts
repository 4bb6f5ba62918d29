import type {RichText} from '@/atproto/rich-text/rich-text'
import {downloadAndResize, POST_IMG_MAX} from '@/lib/media/manip'
import {logger} from '@/logger'
import type {ImageFile} from '@/platform/photos'
import {isUriImage, type Links, linksOf, suggestLinkCardUri} from '@/state/composer/mentions'

const PATIENCE_MS = 15_000

/** The picture behind an address, small enough for a post; nothing where it can't be had. */
async function download(uri: string): Promise<ImageFile | undefined> {
  // It is fetched as soon as it is written: not over a line that others can read and change.
  if (new URL(uri).protocol !== 'https:') return
  try {
    return await downloadAndResize({uri, maxSize: POST_IMG_MAX.size, timeout: PATIENCE_MS})
  } catch (error) {
    logger.debug('A linked picture could not be fetched', {message: String(error)})
    return
  }
}

/**
 * Looks through a text each time it changes. Gives at most one link that the post could show as a card,
 * and the pictures that were linked to. No link is offered twice, nor one of those that were `offered` before.
 */
export function createLinkFinder(initialText: string, offered: readonly string[]) {
  let length = initialText.length
  let before: Links = new Map()
  let picturesBefore = new Set<string>()
  const known = new Set(offered)
  return (written: RichText) => {
    const grew = written.text.length > length + 1
    const links = linksOf(written)
    const ofPictures = [...links.keys()].filter(isUriImage)
    for (const uri of ofPictures) links.delete(uri)
    // A link that is still being typed may name another picture with the next letter.
    const ready = ofPictures.filter(uri => !known.has(uri) && (grew || picturesBefore.has(uri)))
    for (const uri of ready) known.add(uri)
    const pictures = ready.map(download)
    picturesBefore = new Set(ofPictures)
    const link = suggestLinkCardUri(grew, links, before, known)
    before = links
    length = written.text.length
    return {link, pictures, offered: [...known]}
  }
}

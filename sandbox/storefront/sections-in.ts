/*
 * Checks the list of sections in a request body and gives it back in one full shape; the first
 * section that fails refuses the whole request.
 */
import {isRecord} from '@/base/values'
import type {Section} from '@/lib/web-store/kinds'
import {refused} from '../backend/commerce/requests'
import type {Fields} from '../http/fields'

/** The sections of a page, as an editor sends them. */
export function sectionsIn(body: Fields): Section[] {
  return body.list('sections').map(section => {
    if (!isRecord(section) || typeof section.type !== 'string' || !section.type) {
      throw refused('Each section needs a type')
    }
    // Defaults stand in for fields left out, not for null: a section with just a type passes,
    // while hidden: null is refused.
    const {type, settings = {}, blocks = [], hidden = false} = section
    if (!isRecord(settings)) throw refused('"settings" must be an object')
    if (!Array.isArray(blocks) || !blocks.every(isRecord)) {
      throw refused('"blocks" must be a list of objects')
    }
    if (typeof hidden !== 'boolean') throw refused('"hidden" must be a boolean')
    // Any other field that an editor sends is dropped here.
    return {type, settings, blocks, hidden}
  })
}

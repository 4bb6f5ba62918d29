/*
 * Prepares the words, addresses and pictures with which a shop is handed on, and passes them to
 * the platform's share sheet, file share and clipboard. The functions that reach the platform
 * catch what it throws, log a warning and return an outcome, so callers look at the result and
 * need no try. Apart from shareMyShop, they leave it to the caller to tell the user.
 */
import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {RefObject} from 'react'
import type {HostInstance} from 'react-native'
import * as Toast from '@/components/Toast'
import {IS_ANDROID} from '@/env'
import {logger} from '@/logger'
import * as clipboard from '@/platform/clipboard'
import {canShareFiles, shareFile} from '@/platform/share-file'
import {openShareSheet} from '@/platform/share-sheet'
import {captureAsPng} from '@/platform/view-capture'

/**
 * 'dismissed' comes from shareLink alone; shareImage says 'shared' as soon as the file share ends
 * without an error.
 */
type Shared = 'shared' | 'dismissed' | 'failed'

export const CARD_PHOTOS = 3

/** A link as people read it. */
export const shownLink = (link: string) => link.replace(/^https?:\/\//, '')

export const shareMessage = (i18n: I18n, storeName: string, link: string) =>
  i18n._(msg`${storeName} is open: ${link}`)

/** A line for the seller's profile where they show their videos. */
export function tiktokBio(i18n: I18n, link: string) {
  // A variable of its own gives the message a placeholder with a name, {shown}; a call inside the
  // template would get a number.
  const shown = shownLink(link)
  return i18n._(msg`Everything I make is here: ${shown}`)
}

/** The pictures that the card can show, each once. */
export function cardPhotos(urls: readonly (string | null | undefined)[]): string[] {
  // A Set keeps the order in which pictures were added, so the caller's first ones win.
  const kept = new Set<string>()
  for (const url of urls) {
    // Counts what was kept, not what was looked at: unusable and repeated addresses take up no
    // place.
    if (kept.size === CARD_PHOTOS) break
    if (url && /^(?:https?|file):\/\//.test(url)) kept.add(url)
  }
  return [...kept]
}

export const fileUrl = (path: string) => (/^[a-z]+:\/\//.test(path) ? path : `file://${path}`)

/** Android's sheet takes one text, and the link stands in it. */
export const linkPayload = (message: string, url: string, isAndroid: boolean) =>
  isAndroid ? {message} : {message, url}

const warn = (what: string, error: unknown) =>
  logger.warn(`Mirvak: ${what} failed`, {safeMessage: String(error)})

export async function shareLink(message: string, url: string): Promise<Shared> {
  try {
    const isShared = await openShareSheet(linkPayload(message, url, IS_ANDROID))
    return isShared ? 'shared' : 'dismissed'
  } catch (error) {
    warn('the share sheet', error)
    return 'failed'
  }
}

/** Hands the address of the seller's own shop on. */
export async function shareMyShop(i18n: I18n, storeName: string, link: string): Promise<Shared> {
  const outcome = await shareLink(shareMessage(i18n, storeName, link), link)
  // Closing the sheet is the user's own choice and gets no toast.
  if (outcome === 'failed') {
    Toast.show(i18n._(msg`Your shop could not be shared.`), {type: 'error'})
  }
  return outcome
}

/** The path of a picture of the view, or nothing. */
export async function pictureOf(
  view: RefObject<HostInstance | null>,
  fileName: string,
): Promise<string | undefined> {
  try {
    return await captureAsPng(view, fileName)
  } catch (error) {
    warn('the picture', error)
  }
}

export async function shareImage(path: string, dialogTitle: string): Promise<Shared> {
  try {
    // A device that can't share files gives 'failed' without a warning in the log, since nothing
    // went wrong.
    if (!(await canShareFiles())) return 'failed'
    // The same type in two systems: the MIME type, and the uniform type identifier of Apple's
    // platforms.
    const kind = {mimeType: 'image/png', uti: 'public.png'}
    await shareFile(fileUrl(path), {...kind, title: dialogTitle})
    return 'shared'
  } catch (error) {
    warn('the image share', error)
    return 'failed'
  }
}

export async function copyText(text: string): Promise<boolean> {
  try {
    await clipboard.copyText(text)
    return true
  } catch (error) {
    warn('the copy', error)
    return false
  }
}

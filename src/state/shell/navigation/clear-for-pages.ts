import {useEffect} from 'react'
import {closeFloating} from './floating'
import {navigationRef} from './ref'

/** What brings a page in front. Back, and a page that gives way to another by itself, leave all as it is. */
const OPENS = ['NAVIGATE', 'PUSH', 'JUMP_TO']

/**
 * Whoever opens a page sees it: what lies over the screens steps aside. The action tells of it at once, and also
 * where the page is in front already, under an island.
 */
const clearForPages = () =>
  navigationRef.addListener('__unsafe_action__', ({data}) => {
    if (OPENS.includes(data.action.type)) closeFloating('step')
  })

export const useClearForPages = () => useEffect(clearForPages, [])

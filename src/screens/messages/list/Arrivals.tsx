/*
 * Draws nothing and watches the key of the newest sent message. When that changes, findArrival
 * picks what is worth telling since the last key heard, and it is announced if the app is active
 * and the screen focused.
 */
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent, useRef} from 'react'
import type {ConvoItem} from '@/lib/messages/items'
import {findArrival} from '@/lib/messages/unread-rows'
import {announce} from '@/platform/accessibility'
import {useAppState} from '@/platform/app-state'
import {useMessageChat} from '../message/context'
import {useSpoken} from '../message/useSpoken'

/** Tells a screen reader what others say while the conversation is in front. */
export function Arrivals({items}: {items: ConvoItem[]}) {
  const {userDid} = useMessageChat()
  const spoken = useSpoken()
  const isFocused = useIsFocused()
  const isInFront = useAppState() === 'active' && isFocused
  const heard = useRef<string>(undefined)
  const last = items.findLast(({type}) => type === 'message')?.key
  const tell = useEffectEvent(() => {
    const arrival = findArrival(items, heard.current, userDid)
    // Moves on even when nothing is announced, so what came in the background isn't read out
    // later.
    heard.current = last
    if (arrival && isInFront) announce(spoken(arrival))
  })
  useEffect(() => tell(), [last])
  return null
}

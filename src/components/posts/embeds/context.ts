import {createContext, createElement, type ReactNode, useContext} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import type {ModerationDecision} from '@/atproto/moderation/decision'

/** Where an embed is drawn. */
export enum PostEmbedViewContext {
  ThreadHighlighted = 'ThreadHighlighted',
  Feed = 'Feed',
  FeedEmbedRecordWithMedia = 'FeedEmbedRecordWithMedia',
}

export enum QuoteEmbedViewContext {
  FeedEmbedRecordWithMedia = 'FeedEmbedRecordWithMedia',
}

/** What travels down from a post to whatever its embed is made of. */
export interface CommonProps {
  /** The decision about the post that carries the embed; without it nothing is covered. */
  moderation?: ModerationDecision
  /** Runs when the reader opens what the embed leads to. */
  onOpen?: () => void
  style?: StyleProp<ViewStyle>
  viewContext?: PostEmbedViewContext | QuoteEmbedViewContext
  isWithinQuote?: boolean
  allowNestedQuotes?: boolean
}

export interface CardStyle {
  /** No margin, border or rounding of its own. */
  plain: boolean
  avatar: number
  /** Most lines of a quoted text. */
  lines: number
}

const Style = createContext<Partial<CardStyle> | null>(null)
Style.displayName = 'CardStyle'

/** Lets a surface make the quote cards on it plainer. */
export const CardStyleProvider = (props: {value: Partial<CardStyle>; children?: ReactNode}) =>
  createElement(Style.Provider, props)

export const useCardStyle = () => useContext(Style)

/*
 * Draws what the search pages show when there are no results to list. EmptyState is the common
 * box: Failed fills it with an error and a retry button, and NoResultsText is made to be put into
 * it as a child. SearchError stands apart, without the box, for a page where no search can begin.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {CircleX_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/CircleX'
import * as Layout from '@/components/Layout'
import {InlineLinkText} from '@/components/Link/Link'
import {Loader as Star} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useBreakpoints, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {urls} from '@/lib/links/hosts'
import {parseSearchQuery} from '@/lib/search/syntax'

/**
 * The padding keeps the star clear of the page's top, as nothing else stands there while the first
 * results load.
 */
export const Loader = () => (
  <Layout.Center style={[a.align_center, {paddingVertical: 72}]}>
    <Star size="xl" />
  </Layout.Center>
)

interface EmptyProps {
  messageText?: string
  /** What went wrong, in words for people. */
  error?: string
  /**
   * Without it no button is drawn.
   */
  onRetry?: () => void
  children?: ReactNode
}

/** Stands for the results where there are none. */
export function EmptyState({messageText, error, onRetry, children}: EmptyProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // The parts come in a fixed order: message, error, children, button. The thin line belongs to
  // the error, so a message alone has no line under it. The polite live region lets a screen
  // reader on Android tell of a change without breaking off what it is saying.
  return (
    <Layout.Center style={a.p_lg}>
      <View
        accessibilityLiveRegion="polite"
        style={[a.gap_md, a.p_xl, a.rounded_lg, atoms.bg_contrast_25]}
      >
        {messageText && <Text style={[a.text_md, a.leading_snug]}>{messageText}</Text>}
        {error && (
          <>
            <View
              style={[a.w_full, {height: 1, opacity: 0.2, backgroundColor: atoms.text.color}]}
            />
            <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>{error}</Text>
          </>
        )}
        {children}
        {onRetry && (
          <Button label={t`Try again`} color="secondary" size="small" onPress={onRetry}>
            <ButtonText>
              <Trans>Try again</Trans>
            </ButtonText>
          </Button>
        )}
      </View>
    </Layout.Center>
  )
}

/**
 * Whatever was thrown may come in as error; cleanError makes the text for people out of it.
 * onRetry is required here, so a failure has a button to try again.
 */
export function Failed({error, onRetry}: {error: unknown; onRetry: () => void}) {
  const {t} = useLingui()
  return (
    <EmptyState
      messageText={t`The search did not work.`}
      error={cleanError(error)}
      onRetry={onRetry}
    />
  )
}

export function NoResultsText({query: line}: {query: string}) {
  const {t} = useLingui()
  // Only the query that the parser gives back is quoted, not the whole line. If it gives back
  // none, the sentence without quotation marks is used, so that no empty pair of them appears.
  const {query} = parseSearchQuery(line)
  const {atoms} = useTheme()
  return (
    <View style={a.gap_xl}>
      <Text emoji style={[a.text_lg, a.leading_snug, atoms.text_contrast_high]}>
        {query ? (
          <Trans>
            Nothing found for “<Text style={a.font_medium}>{query}</Text>”.
          </Trans>
        ) : (
          <Trans>Nothing found</Trans>
        )}
      </Text>
      <Text style={[a.text_md, a.leading_snug]}>
        <Trans>
          Try other words, or read{' '}
          <InlineLinkText
            to={urls.website.blog.searchTipsAndTricks}
            label={t`How to search`}
            disableMismatchWarning
          >
            how to search
          </InlineLinkText>
          .
        </Trans>
      </Text>
    </View>
  )
}

/** A search that can't be made at all. */
export function SearchError({title, children}: {title: string; children?: ReactNode}) {
  const {atoms} = useTheme()
  // The column under the cross is at most 294 wide, or 394 where gtPhone holds, so that long
  // titles break into short centred lines.
  const {gtPhone} = useBreakpoints()
  return (
    <Layout.Center style={[a.align_center, a.gap_4xl, a.px_lg, {paddingTop: 80}]}>
      <Cross width={32} fill={atoms.text_contrast_low.color} />
      <View style={[a.align_center, a.gap_lg, {maxWidth: gtPhone ? 394 : 294}]}>
        <Text style={[a.text_lg, a.font_semi_bold, a.leading_snug, a.text_center]}>{title}</Text>
        {children}
      </View>
    </Layout.Center>
  )
}

/*
 * Draws what a page of results shows in place of results: waiting, nothing found or failed, along
 * with a thin divider. FailedState is EmptyState with fixed words and a retry, so a change to the
 * layout of one reaches the other.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** What every page of results shows while it waits. */
export function LoadingState() {
  const {atoms} = useTheme()
  return (
    <View style={[a.align_center, a.gap_md, styles.block]}>
      <Loader size="2xl" />
      <Text style={[a.text_sm, atoms.text_contrast_medium]}>
        <Trans>Searching…</Trans>
      </Text>
    </View>
  )
}

interface EmptyProps {
  query?: string
  /** In place of the words that nothing was found for the query. */
  message?: string
  /**
   * Without it no button is drawn, which suits a search that worked but found nothing.
   */
  onRetry?: () => void
}

/**
 * A message wins over the query. With query “salma” and no message it reads: Nothing found for
 * “salma”.
 */
export function EmptyState({query = '', message, onRetry}: EmptyProps) {
  const {t} = useLingui()
  return (
    <View style={[a.align_center, a.gap_lg, styles.block]}>
      <Text
        accessibilityLiveRegion="polite"
        style={[a.text_lg, a.leading_snug, a.text_center, styles.words]}
      >
        {message || t`Nothing found for “${query}”`}
      </Text>
      {onRetry && (
        <Button label={t`Try again`} color="secondary" size="small" onPress={onRetry}>
          <ButtonText>
            <Trans>Try again</Trans>
          </ButtonText>
        </Button>
      )}
    </View>
  )
}

/** What every page of results shows when it could not be loaded. */
export function FailedState({onRetry}: {onRetry: () => unknown}) {
  // onRetry may return a promise, as a refetch does. The result is dropped, so a second failure
  // has to reach the page through the caller's own state.
  const {t} = useLingui()
  return (
    <EmptyState
      message={t`The search did not work. Check your connection and try again.`}
      onRetry={() => void onRetry()}
    />
  )
}

export function Divider() {
  const {palette} = useTheme()
  // One physical pixel high, and kept 16 away from either edge by the style.
  return <View style={[styles.divider, {backgroundColor: palette.contrast_100}]} />
}

const styles = StyleSheet.create({
  block: {paddingVertical: 72, paddingHorizontal: 32},
  words: {opacity: 0.5, maxWidth: 300},
  divider: {height: StyleSheet.hairlineWidth, marginHorizontal: 16},
})

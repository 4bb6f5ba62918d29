/*
 * Shows a person's commissions: totals at the top, then one row for each of their links. Two
 * queries feed it, one for the totals and one for the paged links, and the loader stays until
 * neither is loading for the first time. A links failure takes over the screen only when there are
 * no rows to show, while failed totals merely leave the summary out. Retry and pull both ask the
 * two queries again.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {List} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {Loader} from '@/components/Loader/Loader'
import {StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useAffiliateEarningsQuery, useAffiliateLinksQuery} from '@/state/shop/queries/affiliates'
import {rowsOf} from '@/state/trade/queries/pages'
import {AffiliateLinkRow} from './AffiliateLinkRow'
import {EarningsSummary} from './EarningsSummary'

/** What somebody has earned by recommending what others sell. */
export function AffiliateEarningsScreen() {
  const {t} = useLingui()
  const {danger} = useStatusColors()
  const navigation = useNavigationDeduped()
  const earnings = useAffiliateEarningsQuery()
  const links = useAffiliateLinksQuery()
  // Both requests start together and the promise settles when both have, or as soon as one
  // rejects. The error page uses this too, so retrying failed links also renews the totals.
  const refetch = () => Promise.all([earnings.refetch(), links.refetch()])
  const pull = usePull(refetch)
  // Flattens the pages into one array of links, which both the list and the error check below use.
  const rows = rowsOf(links.data, page => page.links)
  // Waiting for both keeps the summary from pushing the rows down when it arrives late.
  const isLoading = earnings.isLoading || links.isLoading
  return (
    <StudioScreen testID="affiliateEarningsScreen">
      <StudioHead title={t`Your commissions`} />
      {isLoading ? (
        <View style={[a.align_center, {paddingTop: 160}]}>
          <Loader size="2xl" fill={danger} />
        </View>
      ) : links.isError && !rows.length ? (
        <LoadError
          variant="page"
          sentence={t`Your links could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <List
          data={rows}
          keyExtractor={({id}) => id}
          renderItem={({item}) => (
            <View style={a.px_lg}>
              <AffiliateLinkRow link={item} />
            </View>
          )}
          {...pull}
          ListHeaderComponent={
            <View style={[a.px_lg, a.pt_sm, a.pb_md, a.gap_md]}>
              <EarningsSummary earnings={earnings.data} />
              <Button
                testID="toAffiliateMarketplace"
                label={t`Find things to recommend`}
                color="secondary"
                size="large"
                onPress={() => navigation.navigate('AffiliateMarketplace')}
              >
                <ButtonText>{t`Find things to recommend`}</ButtonText>
              </Button>
            </View>
          }
          ListEmptyComponent={<NoLinks />}
          ListFooterComponent={<View style={{height: 100}} />}
        />
      )}
    </StudioScreen>
  )
}

/**
 * Stands in the list's place for rows, so the summary and the marketplace button stay above it. A
 * links query that failed without rows never gets here, because the screen shows LoadError for
 * that case first.
 */
function NoLinks() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <View style={[a.align_center, a.gap_sm, a.px_2xl, a.py_3xl]}>
      <Text emoji style={{fontSize: 40, lineHeight: 50}}>
        💎
      </Text>
      <Text style={[a.text_lg, a.font_bold, a.text_center]}>{t`No links yet`}</Text>
      <Text style={[a.text_md, a.leading_snug, a.text_center, atoms.text_contrast_medium]}>
        {t`Recommend what you like. When somebody buys it through your link, you earn diamonds.`}
      </Text>
    </View>
  )
}

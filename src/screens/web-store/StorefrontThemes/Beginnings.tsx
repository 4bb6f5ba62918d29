/*
 * Offers the ways to a new look: a card that leads to 'BuildStorefront', and below it the
 * templates, each with a button that installs it. The query is handed in and not made here, so the
 * screen around can refetch it on a pull and this list follows. The first card needs no data and
 * stands there even while the templates load or have failed. Templates that have come are shown
 * before any error, and an empty list draws nothing.
 */
import {useLingui} from '@lingui/react/macro'
import {Fragment} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {LoadError} from '@/components/List/LoadError'
import {AskMirvakMark} from '@/components/star/AskMirvakMark'
import {Loading} from '@/components/studio-kit/Loading'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import type {useTemplatesQuery} from '@/state/web-store/queries/themes'
import {useInstall} from '@/state/web-store/useInstall'
import {Btn, Card, PressCard, Sep, SLabel} from './pieces'

/** What a new look can be made from, or by whom. */
export function Beginnings({templates}: {templates: ReturnType<typeof useTemplatesQuery>}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const navigation = useNavigationDeduped()
  // One flag for all templates: while it is set, every 'Use' button is off, not just the one that
  // was pressed.
  const {isBusy, install} = useInstall()
  const {data, isError, isFetching, refetch} = templates
  // Used twice, as the card's visible line and as its label for screen readers, so that the two
  // stay the same.
  const title = t`Let the assistant build one`
  return (
    <>
      <SLabel text={t`Begin a new look`} />
      <PressCard
        testID="buildLook"
        label={title}
        hint={t`Asks for your taste and a colour first`}
        onPress={() => navigation.navigate('BuildStorefront')}
      >
        <AskMirvakMark size={28} />
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text style={[a.text_md, a.font_semi_bold]}>{title}</Text>
          <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
            {t`From a taste and a colour, with what your shop has`}
          </Text>
        </View>
        <RowChevron />
      </PressCard>
      {data ? (
        !!data.length && (
          <Card>
            {data.map((template, index) => {
              // `id` keys the list, while `slug` serves only the test id.
              const {id, slug, name} = template
              return (
                <Fragment key={id}>
                  {index > 0 && <Sep />}
                  <View testID={`template-${slug}`} style={[row, a.align_center, a.gap_md, a.p_md]}>
                    <Text emoji numberOfLines={2} style={[a.flex_1, a.text_md, a.font_medium]}>
                      {name}
                    </Text>
                    <Btn
                      label={t({message: 'Use', context: 'A template'})}
                      hint={t`Adds a look that is made from ${name}`}
                      disabled={isBusy}
                      onPress={() => install(template)}
                    />
                  </View>
                </Fragment>
              )
            })}
          </Card>
        )
      ) : isError && !isFetching ? (
        <LoadError
          variant="row"
          sentence={t`The templates could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <View style={a.px_lg}>
          <Loading rows={3} />
        </View>
      )}
    </>
  )
}

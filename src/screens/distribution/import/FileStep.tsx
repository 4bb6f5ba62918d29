/*
 * Offers the choice of a spreadsheet and lists the user's earlier imports below it. Picking is
 * left to `flow.pick`, whose failure message comes back through `flow` and stands above the
 * button. Whoever imports for others also gets a select for the agent, and the choice is kept by
 * the parent, not here.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {SendButton} from '@/components/forms/buttons'
import * as Layout from '@/components/Layout'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {Card} from '@/screens/distribution/kit/Card'
import {useContentWidth} from '@/screens/distribution/kit/dir'
import {Notice} from '@/screens/distribution/kit/Notice'
import {useMyImportBatches} from '@/state/distribution/queries/queries'
import {AgentSelect} from '../agents/AgentSelect'
import {Batches} from './Batches'
import {ExcelIcon} from './ExcelIcon'
import type {ImportFlow} from './useImport'

interface Props {
  flow: ImportFlow
  /**
   * Must be passed even when it is undefined: without an agent the button stays disabled, since
   * the people would belong to nobody.
   */
  agentId: string | undefined
  /** For those who import for others. */
  onChooseAgent?: (agentId: string) => void
}

/** Where one takes a file, and what became of the last ones. */
export function FileStep({flow, agentId, onChooseAgent}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  // While a file is being picked and read, both the agent select and the button are locked.
  const {isPicking, message} = flow
  // `useContentWidth` and `useMyImportBatches` are hooks although they are called inside the
  // markup. They have to run on each render, so neither may move into a conditional part.
  return (
    <Layout.Content style={a.flex_1} contentContainerStyle={[a.px_lg, a.gap_xl, useContentWidth()]}>
      {onChooseAgent && (
        <AgentSelect value={agentId} onChange={onChooseAgent} disabled={isPicking} />
      )}
      <Card style={[a.p_xl, a.gap_lg]}>
        <View style={[a.align_center, a.gap_sm]}>
          <ExcelIcon size={40} fill={palette.positive_600} />
          <Text accessibilityRole="header" style={[a.text_lg, a.font_bold, a.text_center]}>
            {t`Import from a spreadsheet`}
          </Text>
          <Text
            style={[a.text_sm, a.leading_snug, a.text_center, atoms.text_contrast_medium, WORDS]}
          >
            {t`Excel or CSV, one person in each row. In the next step you see which column is what.`}
          </Text>
        </View>
        {!!message && <Notice tone="negative" message={message} />}
        <SendButton
          testID="pickSpreadsheet"
          label={t`Choose a file`}
          isBusy={isPicking}
          disabled={!agentId || isPicking}
          onPress={flow.pick}
        />
      </Card>
      <Batches label={t`Your imports`} query={useMyImportBatches()} />
    </Layout.Content>
  )
}

/**
 * Keeps the explanation in a narrow, centred block on wide screens.
 */
const WORDS = {maxWidth: 300}

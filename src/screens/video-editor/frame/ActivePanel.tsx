/*
 * Maps the active tool to the panel drawn for it. A tool with a component in PANELS gets that
 * component, one listed in COMING gets a line of text with its name, and anything else draws
 * nothing.
 */
import {useLingui} from '@lingui/react/macro'
import type {ComponentType} from 'react'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {upperFirst} from '@/lib/strings/text'
import {C, S, TYPE} from '@/lib/video-editor/constants'
import type {EditorTool} from '@/state/video-editor/store'
import {AudioPanel} from '../audio/AudioPanel'
import {FormatPanel} from '../format/FormatPanel'
import {TransitionPanel} from '../format/TransitionPanel'
import {AdjustPanel} from '../look/AdjustPanel'
import {FilterPanel} from '../look/FilterPanel'
import {SpeedPanel} from '../look/SpeedPanel'
import {EditPanel} from './EditPanel'
import {StickerPanel} from './StickerPanel'

/**
 * Partial, since a tool may have no panel: 'text' is neither here nor in COMING, so it renders
 * null.
 */
const PANELS: Partial<Record<EditorTool, ComponentType>> = {
  edit: EditPanel,
  audio: AudioPanel,
  filters: FilterPanel,
  speed: SpeedPanel,
  adjust: AdjustPanel,
  transition: TransitionPanel,
  format: FormatPanel,
  stickers: StickerPanel,
}

/**
 * Asked only after PANELS, so a tool found in both would show its real panel.
 */
const COMING: EditorTool[] = ['overlay', 'effects', 'canvas']

export function ActivePanel({tool}: {tool: EditorTool}) {
  const Panel = PANELS[tool]
  if (Panel) return <Panel />
  return COMING.includes(tool) ? <PanelPlaceholder name={tool} /> : null
}

/**
 * The name is put into the translated sentence as it is, only with a capital: 'overlay' gives
 * "Overlay panel".
 */
export function PanelPlaceholder({name}: {name: string}) {
  const {t} = useLingui()
  const title = upperFirst(name)
  return (
    <Text
      style={[TYPE.panelBody, a.text_center, {color: C.textTertiary, padding: S.xxl}]}
    >{t`${title} panel`}</Text>
  )
}

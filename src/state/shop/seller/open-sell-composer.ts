import {openComposerAnywhere} from '@/state/composer/composer'

/** The composer of posts with something new to sell in it. */
export const openSellComposer = (
  kind: 'product' | 'service',
  {projectId}: {projectId?: string} = {},
) => openComposerAnywhere({logContext: 'Other', sell: {kind, ...(projectId && {projectId})}})

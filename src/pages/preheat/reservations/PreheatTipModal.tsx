/*
 * Shows two fixed tips, what preheating is good for and how to reserve it, in the shared TipModal;
 * the caller holds the open state.
 */
import { TipModal } from '@/components/dialogs/TipModal';

const tips = [
  {
    heading: '功能价值',
    lines: ['1.提高电池续航里程，提升运营效率。', '2.冬季减少低温损害，延长电池寿命。'],
  },
  {
    heading: '解决方法',
    lines: [
      '寒冷天气时，司机通过栎澄汽车APP远程预约电池加热功能，发车前车辆提前进行电池加热确保车辆发车运营时电池达到合适的温度，不影响车辆启动性能、电池续航里程和使用寿命',
    ],
  },
];

/** What preheating is good for. */
export const PreheatTipModal = ({ open, onClose }: { open: boolean; onClose: () => void }) => (
  <TipModal open={open} onClose={onClose} tips={tips} />
);

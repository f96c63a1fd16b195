import {
  AirOpen,
  batteryCommand,
  locationQuery,
  powerTakeOffCommand,
  statusQuery,
  timedCommand,
} from './commandFrames';

const withAll = { vin: 'V1', password: '135790', location: '西安市' };

test.each([
  [
    timedCommand('door', { all: 'open' }, withAll, 9),
    '{"method":"vehicleSocketService.operate","vin":"V1","type":"door","param":{"all":"open"},"now":9,"password":"135790","location":"西安市"}',
  ],
  [
    timedCommand('hvac', { ...AirOpen, temp: 22 }, { vin: 'V1', password: '' }, 9),
    '{"method":"vehicleSocketService.operate","vin":"V1","type":"hvac","param":{"operate":"open","time":10,"onOff":1,"temp":22},"now":9}',
  ],
  [
    batteryCommand('charging_soc_limit_set', { socLimit: 90 }, withAll),
    '{"method":"vehicleSocketService.operate","vin":"V1","param":{"socLimit":90},"type":"charging_soc_limit_set","password":"135790","location":"西安市"}',
  ],
  [
    powerTakeOffCommand({ operate: 2, option: 800 }, withAll),
    '{"method":"vehicleSocketService.operate","vin":"V1","type":"pto_set","param":{"operate":2,"option":800},"password":"135790","location":"西安市"}',
  ],
  [
    statusQuery('V1'),
    '{"method":"vehicleSocketService.query","vin":"V1","types":"door,window,hvac,power,pto_set"}',
  ],
  [locationQuery(['V1']), '{"method":"monitorService.real_location","vins":["V1"]}'],
])('the text on the line: case %#', (frame, text) => expect(frame).toBe(text));

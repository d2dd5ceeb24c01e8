const {put,area,mark,line,part,eyes,eye,sharp,disc,mouths,nose,creature}=require('./kit');
// Ears like cut glass; each facet is a colour of its own.
const ear=(n,x,f,b)=>part(n,x,230,'Head',area('c10',sharp(put('-10,30! -60,-50 -40,-150 60,-190 130,-110 110,-10 40,40',x,220,f,1)),mark('c11',sharp(put('-40,-150 60,-190 40,-80',x,220,f,1)))+mark('c12',sharp(put('130,-110 110,-10 40,-80',x,220,f,1)))+mark('#ffffff66',sharp(put('60,-190 130,-110 40,-80',x,220,f,1)))+mark('#ffffff30',sharp(put('-60,-50 -40,-150 40,-80',x,220,f,1))),{shade:0}));
const tail=b=>part('Tail',b?380:430,560,'Body',...['c10','c11','c12'].map((c,i)=>area(c,(b?'360,590! 450,610 540,570 570,480 530,400 470,420! 500,470 490,530 430,560 360,550!':'420,590! 520,610 620,560 650,460 600,370 530,390! 580,440 570,520 510,560 420,550!').split(' ').map(p=>{const e=p.endsWith('!'),[u,v]=p.replace('!','').split(',').map(Number);return{x:u-i*4,y:v-i*15+14,c:e}}),'',{shade:0,w:6})));
const foot=(n,x)=>part(n,x,590,'Figure',area('c2',disc(x,606,50,24),'',{shade:8}));
const view=b=>()=>{const o={open:.95,iris:'#e0508a',dark:'#3a1030',glint:'#ffd0e8',brow:.8};return[
  ...(b?[]:[tail(0)]),foot('LegRight',390),foot('LegLeft',270),
  part('Body',330,600,'Figure',area('c9','220,510 250,430 330,400 410,430 440,510 410,590 330,614 250,590',b?'':mark('c2','270,470 330,440 390,470 400,560 330,600 264,560'),{shade:24})),
  ear('EarRight',420,1,b),ear('EarLeft',240,-1,b),
  ...(b?[part('Snout',200,380,'Head',area('c2','240,330 186,350 150,376 160,398 206,408 256,400','',{shade:8}),area('c3',disc(152,374,14,12),'',{shade:0,w:5}))]:[]),
  part('Head',330,450,'Body',area('c9','186,340 206,250 330,204 454,250 474,340 420,420 330,450 240,420',(b?'':mark('c2','206,360 250,330 300,340 350,330 440,360 400,450 250,450'))+mark('c10',sharp(put('0,-34! 32,22! -32,22!',b?340:316,b?300:258)))+mark('c11',sharp(put('0,-34! 32,22! 0,6!',b?340:316,b?300:258))),{shade:26,gloss:'212,310 232,266 268,238 246,272 232,314'})),
  ...(b?[eye(204,338,16,34,o),tail(1)]:[...mouths(286,408,30),nose(286,376,16,'#c83f7a'),line(5,'0,0 0,0')&&part('Whiskers',286,390,'Head',line(4,'216,390 170,380','216,402 172,410','368,388 420,376','368,400 420,408')),eyes([[244,334,29,38],[366,332,33,41]],o)]),
  part('ArmRight',390,500,'Body',area('c2',disc(384,500,24,20),'',{shade:6})),part('ArmLeft',270,500,'Body',area('c2',disc(270,504,25,21),'',{shade:6}))]};
creature({name:'Prismouse',note:'ears of cut glass, and a tail of what comes out of them.',colors:{c9:['#c8b4e8','#f8f0ff'],c2:'#ffe6f0',c3:'#e0508a',c10:['#ff5a8a','#ffa04a'],c11:['#ffd03a','#6ae08a'],c12:['#4ab8f4','#9a6af4']},density:440,feet:[330,626],head:{small:{EarLeft:.86,EarRight:.86}},front:view(0),back:view(1)});
